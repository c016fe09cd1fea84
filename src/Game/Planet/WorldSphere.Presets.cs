namespace Verdanova.Game;

// Globes of bodies that are not the world in play.
public sealed partial class WorldSphere
{
    sealed record Look(string Id, float Water, float Bio, float Spread, float Ice, float Clouds, float Oxygen, bool IsRetrograde,
        float? Glow = null);

    sealed record Ideal(string Id, float Water, float Size, float Face = 0);

    static readonly Dictionary<string, Look> looks = Table.Read<string, Look>("PlanetLooks.txt");
    static readonly Dictionary<string, Ideal> ideals = Table.Read<string, Ideal>("PlanetIdeals.txt");

    /// <summary>The body as it is before anybody comes.</summary>
    public void PopulateWithDefaultValues(string planetName)
    {
        var look = looks.GetValueOrDefault(planetName) ?? looks["any other"];
        (WaterLevel, BioLevel, BioSpread, IceLevel) = (look.Water, look.Bio, look.Spread, look.Ice);
        (CloudLevel, CloudColorLevel) = (look.Clouds, look.Oxygen);
        PopulateUnsettled(planetName, look.IsRetrograde);
        if (look.Glow is { } glow) outerGlowMaterial.Set("_GlowGrow", glow);
    }

    /// <summary>The body on its way to what it could be: at 1 it has arrived.</summary>
    public void PopulateWithPercentOfIdeal(string planetName, float percentIdeal)
    {
        WaterLevel = ideals[planetName].Water * percentIdeal;
        (BioLevel, BioSpread, IceLevel) = (percentIdeal, 1, 1 - 0.13f * percentIdeal);
        (CloudLevel, CloudColorLevel) = (percentIdeal, 0.2f * percentIdeal);
        PopulateUnsettled(planetName, planetName is "Venus" or "Triton" or "Huanca");
    }

    /// <summary>How large the body is beside others on a screen.</summary>
    public static float ScaleForPlanet(string planetName) => ideals.GetValueOrDefault(planetName)?.Size ?? 1;

    public void SetScaleForPlanet(float baseScale, bool includeWorldScale) =>
        Resize(includeWorldScale ? baseScale * ScaleForPlanet(planetName) : baseScale);

    void PopulateUnsettled(string name, bool isRetrograde)
    {
        (planetName, gameID, sites, villages, retrogradeRotation) = (name, null, [], [], isRetrograde);
        LavaLevel = ScienceLevel = 0;
        CreateWorld(false);
        planetSphere!.LocalAngles = new(0, 90 + (ideals.GetValueOrDefault(name)?.Face ?? 0), 0);
    }
}
