namespace Verdanova.Game;

/// <summary>A colony in the world's orbit.</summary>
public sealed partial class QVMoon : QVCity
{
    public QVPlanetSize size;

    public QVMoon() { }

    /// <summary>So high that no sea and no lava ever reaches it.</summary>
    public QVMoon(string name) : base(name, 0, 0, 1000000000) { }
}
