namespace Verdanova.Game;

// Work in orbit: begun for credits, finished at once for premium points, or given up.
public sealed partial class GameViewController
{
    public void beginSatelliteConstruction(QVSatelliteType type)
    {
        var (orbit, needsSocket) = (QVCurrentGame!.orbit, type == QVSatelliteType.SpaceElevator);
        var socket = needsSocket ? QVCurrentGame.equatorialCity() : null;
        new Offer("Construct Satellite", OrbitIcon)
        {
            Question = new("Construction on the %@%@ will cost %@ and take %@ to complete. \n\nWould you like to begin construction now?",
                NameOf(type), socket == null ? "" : QVLocalization.stringForKey(" in %@", socket.name), Price.Here, TimeToBuild(type)),
            Refusal = "Completing this satellite would cost %@, while you currently only have %@.",
            Price = () => new(Credits: orbit.priceForSatelliteOfType(type)),
            IsThere = () => StateOf(type) is { IsBuilt: false, IsUnderWay: false } && (!needsSocket || HasSocket(socket)),
            Deliver = () =>
            {
                orbit.StartConstruction(type);
                if (socket != null) orbit.elevatorBase = socket.siteID;
            },
            Deed = new("construct_satellite", type),
        }.MakeTo(QVCurrentGame);
    }

    public void hurrySatelliteTapped(QVSatelliteType type) => new Offer("Hurry Construction", OrbitIcon)
    {
        Question = new("Completing the %@ immediately will cost %d %@.\n\nAre you sure you want to continue?", NameOf(type)),
        Refusal = "Completing this satellite would cost %d %@, while you currently only have %d.",
        Price = () => new(Points: QVCurrentGame!.orbit.HurryCost(type)),
        IsThere = () => StateOf(type).IsUnderWay,
        Deliver = () => QVCurrentGame!.orbit.hurrySatelliteConstructionOfType(type),
        Deed = new("hurry_satellite_construction"),
    }.MakeTo(QVCurrentGame!);

    public void cancelSatelliteTapped(QVSatelliteType type) => new Offer("Cancel Satellite Construction", OrbitIcon)
    {
        Question = new("Are you sure you want to cancel construction of this %@?\n\nWe will be able to recover some of the construction costs, but the amount already spent will be lost.",
            NameOf(type)),
        IsThere = () => StateOf(type).IsUnderWay,
        Deliver = () => QVCurrentGame!.orbit.cancelSatelliteConstructionOfType(type),
        Then = refreshSatellites,
    }.MakeTo(QVCurrentGame!);

    /// <summary>The elevator rises from a city on the equator. If that has perished there may be another one.</summary>
    bool HasSocket(QVCity? socket)
    {
        if (socket != null && QVCurrentGame!.cities.Contains(socket)) return true;
        if (QVCurrentGame!.equatorialCity() != null) beginSatelliteConstruction(QVSatelliteType.SpaceElevator);
        else new Notice(QVLocalization.stringForKey("No Socket Site Available"), QVLocalization.stringForKey(
            "The Space Elevator rises from a city between 3°N and 3°S, and there is none on this world yet."))
        {
            Icon = OrbitIcon,
            IsTinted = true,
            No = new(QVLocalization.stringForKey("Found a New City"), FoundOnEquator),
        }.Show();
        return false;
    }

    /// <summary>The way to the map, where the equator shines.</summary>
    void FoundOnEquator()
    {
        if (!NewCityPlacementViewController.Place(isCity: true).IsOpenTo(QVCurrentGame!, out _)) return;
        NewCityPlacementViewController.isCity = NewCityPlacementViewController.highlightEquator = true;
        Scenes.Load(nameof(NewCityPlacementViewController));
    }

    static string NameOf(QVSatelliteType type) => QVLocalization.stringForKey(QVOrbit.infoForSatelliteType(type)!["name"]);

    string TimeToBuild(QVSatelliteType type) => RKConstants.stringWithDurationAndStyle(
        QVCurrentGame!.orbit.SecondsToBuild(type), RKDurationStringStyle.Abbreviated, hideZeroes: true);
}
