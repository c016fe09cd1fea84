namespace Verdanova.Game;

// The places of the world: finding them, and founding new ones.
public sealed partial class QVGame
{
    public List<QVSite> CitiesToQVSites() => [.. cities];

    public List<QVSite> allSites() => [.. cities, .. outposts];
    public List<QVSite> allCitySites() => [.. cities];
    public List<QVSite> allVillages() => [.. natives.villages];

    /// <summary>A new list, so that a city may go while it is walked.</summary>
    public List<QVCity> allCitiesAndMoons(bool onlySettledMoons) =>
        [.. cities, .. orbit.moons.Where(m => !onlySettledMoons || m.population > 0)];

    public QVCity? randomCity(bool includeMoons) => throw new NotImplementedException();
    public QVFacility? randomFacility(bool isDisabled) => throw new NotImplementedException();
    public QVCity? biggestCity() => throw new NotImplementedException();
    public QVCity? equatorialCity() => throw new NotImplementedException();
    public int totalFacilities(QVFacilityType facilityType) => throw new NotImplementedException();
    public List<QVFacility> allFacilities() => throw new NotImplementedException();
    public double newCityPrice() => throw new NotImplementedException();
    public double newOutpostPrice() => throw new NotImplementedException();
    public int canFoundSiteAtCoordinatesXAndY(double xPos, double yPos, bool isCity) => throw new NotImplementedException();
    public bool cityExistsWithName(string name) => throw new NotImplementedException();
    public double aquaticSpeciesSlots() => throw new NotImplementedException();
    public double terrestrialSpeciesSlots() => throw new NotImplementedException();
}
