namespace Verdanova.World;

/// <summary>Formats and judges climate values.</summary>
public static class Amounts
{
    static readonly string[] units = [" mK", " Pa", " ppm", " cm", " Mt"];

    /// <summary>With the unit of a figure.</summary>
    public static string Format(this QVFacilityZone zone, double amount) => Numbers.Format(amount) + QVLocalization.stringForKey(units[(int)zone]);

    /// <summary>It would go beyond the end of what can be.</summary>
    public static bool IsAtLimit(this QVFacilityZone zone, QVGame world, double change) => zone switch
    {
        QVFacilityZone.Oxygen or QVFacilityZone.Water when Numbers.Round(world.airPressure) < 1 => true,
        QVFacilityZone.Oxygen when change > 0 => world.oxygenContent >= 1_000_000,
        QVFacilityZone.Water => change < 0 && world.baseSeaLevel <= 0, // ice and vapor change unseen
        QVFacilityZone.Biomass when change > 0 => !world.canSupportFlora() || world.biomass >= (float)QVConstants.QVGameMaximumBiomass(world.planetSize),
        _ => change < 0 && world.valueForZone(zone) <= 0,
    };
}
