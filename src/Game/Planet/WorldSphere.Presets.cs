namespace Verdanova.Game;

// Creates globes of planets and moons other than the world in play.
public sealed partial class WorldSphere
{
    sealed record Look(string Id, float Water, float Bio, float Spread, float Ice, float Clouds, float Oxygen, bool IsRetrograde,
        float? Glow = null);

    sealed record Ideal(string Id, float Water, float Size, float Face = 0);

    static readonly Dictionary<string, Look> looks = Table.Read<string, Look>("PlanetLooks.txt");
    static readonly Dictionary<string, Ideal> ideals = Table.Read<string, Ideal>("PlanetIdeals.txt");

    /// <summary>Creates the globe of a planet or moon in its original state.</summary>
    public void PopulateWithDefaultValues(string planetName)
    {
        var look = looks.GetValueOrDefault(planetName) ?? looks["any other"];
        WaterLevel = look.Water;
        BioLevel = look.Bio;
        BioSpread = look.Spread;
        IceLevel = look.Ice;
        CloudLevel = look.Clouds;
        CloudColorLevel = look.Oxygen;
        PopulateUnsettled(planetName, look.IsRetrograde);
        if (look.Glow is { } glow)
            outerGlowMaterial.Set("_GlowGrow", glow);
    }

    /// <summary>Creates the globe of a planet or moon on its way to its ideal state.</summary>
    /// <param name="percentIdeal">The progress, from 0 (dead) to 1 (ideal).</param>
    public void PopulateWithPercentOfIdeal(string planetName, float percentIdeal)
    {
        WaterLevel = ideals[planetName].Water * percentIdeal;
        BioLevel = percentIdeal;
        BioSpread = 1;
        IceLevel = 1 - 0.13f * percentIdeal;
        CloudLevel = percentIdeal;
        CloudColorLevel = 0.2f * percentIdeal;
        PopulateUnsettled(planetName, planetName is "Venus" or "Triton" or "Huanca");
    }

    /// <summary>Returns the size of a planet or moon beside others on a screen, where 1 is the size of Earth.</summary>
    public static float ScaleForPlanet(string planetName) => ideals.GetValueOrDefault(planetName)?.Size ?? 1;

    public void SetScaleForPlanet(float baseScale, bool includeWorldScale) =>
        Resize(includeWorldScale ? baseScale * ScaleForPlanet(planetName) : baseScale);

    void PopulateUnsettled(string name, bool isRetrograde)
    {
        planetName = name;
        gameID = null;
        sites = [];
        villages = [];
        retrogradeRotation = isRetrograde;
        LavaLevel = 0;
        ScienceLevel = 0;
        CreateWorld(false);
        planetSphere!.LocalAngles = new(0, 90 + (ideals.GetValueOrDefault(name)?.Face ?? 0), 0);
    }
}
