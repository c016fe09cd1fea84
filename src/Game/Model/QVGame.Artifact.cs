namespace Verdanova.Game;

public enum QVZorazovodModuleType { Warrior, Chemist, Sailor, Healer, Teacher, Count }

// The alien artifact of the Trappist worlds, and the ship that stands against it.
public sealed partial class QVGame
{
    public static Dictionary<string, string>? infoForModuleType(QVZorazovodModuleType type) => throw new NotImplementedException();
    public void fireZorazovod(QVZorazovodModuleType moduleID) => throw new NotImplementedException();
    public void zorazovodCharged() => throw new NotImplementedException();
    public void trappistEvent(RKCountdown sender) => throw new NotImplementedException();
}
