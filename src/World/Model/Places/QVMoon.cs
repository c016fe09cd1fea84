namespace Verdanova.World;

/// <summary>A colony in the world's orbit.</summary>
public sealed partial class QVMoon : QVCity
{
    public QVPlanetSize size;

    static readonly string[] sizeNames = ["Tiny", "Small", "Average", "Large", "Huge"];

    public QVMoon() { }

    /// <summary>So high that no sea and no lava ever reaches it.</summary>
    public QVMoon(string name) : base(name, 0, 0, 1000000000) { }

    /// <summary>The sprite that stands in for a map.</summary>
    public string moonMap() => "Icon_Moon";

    public string sizeClass() => QVLocalization.stringForKey("Size Class %@ (%@)", RKConstants.stringWithRomanNumeral((int)size),
        QVLocalization.stringForKey(sizeNames[(int)size - 1]));

    /// <summary>Below 0 when there are too many.</summary>
    public override int FacilitySlotsAvailable() => (int)size * 3 - facilities.Count;
}
