namespace Verdanova.World;

public sealed partial class QVNativeMission
{
    /// <summary>Pays for the mission, and starts it. The caller has to check whether there is enough money.</summary>
    public void beginMission() => World.Buy(new(Credits: cost), Start);

    /// <summary>
    /// Returns whether the player can finish the mission at once. This isn't possible if nobody lives in the village anymore.
    /// </summary>
    public bool canHurryMission() =>
        IsUnderWay && village()!.IsInhabited && World.CanAfford(new(Points: hurryMissionCost()));

    public void hurryMission()
    {
        if (canHurryMission())
            World.Buy(new(Points: hurryMissionCost()), finishMission);
    }
}
