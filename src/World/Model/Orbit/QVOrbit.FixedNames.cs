namespace Verdanova.World;

// A fixed name of a method that has a clearer one, too.
public sealed partial class QVOrbit
{
    /// <summary>
    /// Returns a new entry with the texts about a structure, "buildPrice" in thousands of credits, and "buildTime" in seconds.
    /// </summary>
    public static Dictionary<string, string>? infoForSatelliteType(QVSatelliteType type)
    {
        if (FindTexts(type) is not { } texts) return null;

        return new()
        {
            ["name"] = texts.Name,
            ["tagline"] = texts.Tagline,
            ["summary"] = texts.Summary,
            ["effect"] = texts.Effect,
            ["buildPrice"] = Numbers.ToInvariantString(plans[type].Price),
            ["buildTime"] = Numbers.ToInvariantString(plans[type].Seconds),
        };
    }
}
