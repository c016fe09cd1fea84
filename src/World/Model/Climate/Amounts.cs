namespace Verdanova.World;

/// <summary>Formats climate values and checks their limits.</summary>
public static class Amounts
{
    static readonly string[] units = [" mK", " Pa", " ppm", " cm", " Mt"];

    /// <summary>Formats a climate value with its unit, such as "287,000 mK".</summary>
    public static string Format(this QVFacilityZone zone, double amount) =>
        Numbers.Format(amount) + QVLocalization.stringForKey(units[(int)zone]);

    /// <summary>Returns whether a climate value has reached a limit, so that it can't change any further.</summary>
    /// <param name="change">The direction to check: positive for an increase, negative for a decrease.</param>
    public static bool IsAtLimit(this QVFacilityZone zone, QVGame world, double change) => zone switch
    {
        QVFacilityZone.Oxygen or QVFacilityZone.Water when Numbers.Round(world.airPressure) < 1 => true,
        QVFacilityZone.Oxygen when change > 0 => world.oxygenContent >= 1_000_000,
        QVFacilityZone.Water => change < 0 && world.baseSeaLevel <= 0, // ice and vapor can decrease even without a sea
        QVFacilityZone.Biomass when change > 0 => !world.canSupportFlora() || HasMaximumBiomass(world),
        _ => change < 0 && world.valueForZone(zone) <= 0,
    };

    static bool HasMaximumBiomass(QVGame world) => world.biomass >= QVConstants.QVGameMaximumBiomass(world.planetSize);
}
