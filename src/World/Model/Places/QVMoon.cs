namespace Verdanova.World;

/// <summary>A moon of the world, on which the player can found a colony.</summary>
public sealed partial class QVMoon : QVCity
{
    /// <summary>An elevation that neither the sea nor lava ever reaches.</summary>
    internal const double UnreachableElevation = 1_000_000_000;

    const int FacilitySlotsPerSize = 3;

    public QVPlanetSize size;

    /// <summary>The translation keys of all sizes, from the smallest to the largest.</summary>
    static readonly string[] sizeNames = ["Tiny", "Small", "Average", "Large", "Huge"];

    public QVMoon() { }

    public QVMoon(string name) : base(name, xPos: 0, yPos: 0, UnreachableElevation, mustKeepName: true) { }

    /// <summary>Returns the name of the sprite that screens show instead of a map.</summary>
    public string moonMap() => "Icon_Moon";

    /// <summary>Returns a description of the size, such as "Size Class II (Small)".</summary>
    public string sizeClass()
    {
        var numeral = RKConstants.stringWithRomanNumeral((int)size);
        var sizeName = QVLocalization.stringForKey(sizeNames[(int)size - 1]);
        return QVLocalization.stringForKey("Size Class %@ (%@)", numeral, sizeName);
    }

    /// <summary>Returns how many more facilities the moon has room for. The number is negative if there are too many.</summary>
    public override int FacilitySlotsAvailable() => (int)size * FacilitySlotsPerSize - facilities.Count;
}
