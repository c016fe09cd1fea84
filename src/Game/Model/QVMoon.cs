namespace Verdanova.Game;

/// <summary>A colony in the world's orbit.</summary>
public sealed partial class QVMoon : QVCity
{
    public QVPlanetSize size;

    public QVMoon() { }

    /// <summary>So high that no sea and no lava ever reaches it.</summary>
    public QVMoon(string name) : base(name, 0, 0, 1000000000) { }

    /// <summary>The sprite that stands in for a map.</summary>
    public string moonMap() => "Icon_Moon";

    /// <summary>Below 0 when there are too many.</summary>
    public override int FacilitySlotsAvailable() => (int)size * 3 - facilities.Count;
}
