namespace Verdanova.Game;

// The construction of satellites, which costs credits. The player can cancel it, or finish it at once for premium points.
sealed partial class SatellitesPanel
{
    public void Begin(QVSatelliteType type)
    {
        var (orbit, needsSocket) = (World.orbit, type == QVSatelliteType.SpaceElevator);
        var socket = needsSocket ? World.equatorialCity() : null;
        var isTooLate = type == QVSatelliteType.PlanetaryDefenseNetwork && orbit.IsDefenceTooLate();
        new Offer(isTooLate ? "Not Enough Time" : "Construct Satellite", OrbitIcon)
        {
            Question = isTooLate ? new("Begin too late?", NameOf(type), Price.Placeholder, TimeToBuild(type)) : new("Build this satellite?",
                NameOf(type), socket == null ? "" : QVLocalization.stringForKey(" in %@", socket.name), Price.Placeholder, TimeToBuild(type)),
            Refusal = "No credits for this satellite",
            Price = () => new(Credits: orbit.priceForSatelliteOfType(type)),
            CheckAvailability = () => StateOf(type) is { IsBuilt: false, IsUnderWay: false } && (!needsSocket || CheckElevatorCity(socket)),
            Deliver = () =>
            {
                orbit.StartConstruction(type);
                if (socket != null) orbit.elevatorBase = socket.siteID;
            },
            TrackedAction = new("construct_satellite", type),
        }.ShowTo(World);
    }

    public void Hurry(QVSatelliteType type) => new Offer("Hurry Construction", OrbitIcon)
    {
        Question = new("Hurry this satellite?", NameOf(type)),
        Refusal = "No points to hurry this satellite",
        Price = () => new(Points: World.orbit.HurryCost(type)),
        IsStillRelevant = () => StateOf(type).IsUnderWay,
        Deliver = () => World.orbit.hurrySatelliteConstructionOfType(type),
        TrackedAction = new("hurry_satellite_construction"),
    }.ShowTo(World);

    public void Cancel(QVSatelliteType type) => new Offer("Cancel Satellite Construction", OrbitIcon)
    {
        Question = new("Cancel this construction?", NameOf(type)),
        IsStillRelevant = () => StateOf(type).IsUnderWay,
        Deliver = () => World.orbit.cancelSatelliteConstructionOfType(type),
        Then = Refresh,
    }.ShowTo(World);

    /// <summary>
    /// Returns whether the space elevator can still be built in a city, which must be on the equator. Otherwise, offers to build
    /// the elevator in another city, or tells the player why there is none.
    /// </summary>
    bool CheckElevatorCity(QVCity? socket)
    {
        if (socket != null && World.cities.Contains(socket)) return true;
        if (World.equatorialCity() != null)
        {
            Begin(QVSatelliteType.SpaceElevator);
            return false;
        }
        var reason = World.FindEquatorialObstacles() switch
        {
            null => QVLocalization.stringForKey("No ground at the equator"),
            [] => "",
            var sites => QVLocalization.stringForKey("What is in the way at the equator", string.Join(QVLocalization.ListSeparator, sites.Select(static site => site.name))),
        };
        new Notice(QVLocalization.stringForKey("No Socket Site Available"), $"{QVLocalization.stringForKey("No city at the equator")}\n\n{reason}".Trim())
        {
            Icon = OrbitIcon,
            IsTinted = true,
            No = reason == "" ? new(QVLocalization.stringForKey("Found a New City"), OpenEquatorMap) : null,
        }.Show();
        return false;
    }

    /// <summary>Opens the map for founding a city, and highlights the equator.</summary>
    void OpenEquatorMap()
    {
        if (!NewCityPlacementViewController.CreateFoundingOffer(isCity: true).TryGetPrice(World, out _)) return;
        NewCityPlacementViewController.isCity = NewCityPlacementViewController.highlightEquator = true;
        Scenes.Load(nameof(NewCityPlacementViewController));
    }

    static string NameOf(QVSatelliteType type) => QVLocalization.stringForKey(QVOrbit.infoForSatelliteType(type)!["name"]);

    internal static string TimeToBuild(QVSatelliteType type) => RKConstants.Duration(World.orbit.SecondsToBuild(type));
}
