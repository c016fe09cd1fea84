namespace Verdanova.Game;

// Mirrors that keep the temperature where the player wants it.
public sealed partial class QVOrbit
{
    public double solettaOutput() => throw new NotImplementedException();
    public void incrementSolettaWithCount(int iterationCount) => throw new NotImplementedException();
}
