namespace Verdanova.World;

/// <summary>A moon of the world, on which the player can found a colony.</summary>
public sealed partial class QVMoon : QVCity
{
    public QVPlanetSize size;

    static readonly string[] sizeNames = ["Tiny", "Small", "Average", "Large", "Huge"];

    public QVMoon() { }

    /// <summary>Creates a moon. Its elevation is so high that neither the sea nor lava ever reaches it.</summary>
    public QVMoon(string name) : base(name, 0, 0, 1000000000) { }

    /// <summary>Returns the name of the sprite that screens show instead of a map.</summary>
    public string moonMap() => "Icon_Moon";

    public string sizeClass() => QVLocalization.stringForKey("Size Class %@ (%@)", RKConstants.stringWithRomanNumeral((int)size),
        QVLocalization.stringForKey(sizeNames[(int)size - 1]));

    /// <summary>Returns how many more facilities the moon has room for. The number is negative if there are too many.</summary>
    public override int FacilitySlotsAvailable() => (int)size * 3 - facilities.Count;
}
