namespace Verdanova.Game;

// A fixed name of a method that has a clearer one, too.
public sealed partial class WorldSphere
{
    public void Populate(string aPlanetName, double aBioLevel, double aBioSpread, double aWaterLevel, double aIceLevel,
        double aCloudLevel, double aCloudColorLevel, double aScienceLevel, double aLavaLevel, List<QVSite> aSites,
        List<QVSite> aVillages, bool aRetrogradeRotation, bool useCaching, string? aGameID)
    {
        var state = new GlobeState(aPlanetName, aGameID)
        {
            Biomass = aBioLevel,
            BiomassSpread = aBioSpread,
            Water = aWaterLevel,
            Ice = aIceLevel,
            Clouds = aCloudLevel,
            Oxygen = aCloudColorLevel,
            Science = aScienceLevel,
            Lava = aLavaLevel,
            Sites = aSites,
            Villages = aVillages,
            IsRetrograde = aRetrogradeRotation,
        };
        Create(state, useCaching);
    }
}
