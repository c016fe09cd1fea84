namespace Verdanova.Game;

// The construction of satellites, which costs credits. The player can cancel it, or finish it at once for premium points.
sealed partial class SatellitesPanel
{
    /// <summary>Returns how long the construction of a satellite takes.</summary>
    static string FormatConstructionTime(QVSatelliteType type) => RKConstants.Duration(World.orbit.SecondsToBuild(type));

    /// <summary>
    /// Offers to build a satellite. A space elevator needs a city on the equator. If the defense network would be too late for
    /// the asteroid, the question says so.
    /// </summary>
    public void Begin(QVSatelliteType type)
    {
        var orbit = World.orbit;
        var isElevator = type == QVSatelliteType.SpaceElevator;
        var elevatorCity = isElevator ? World.equatorialCity() : null;
        var isTooLate = type == QVSatelliteType.PlanetaryDefenseNetwork && orbit.IsDefenseTooLate();

        new Offer(isTooLate ? "Not Enough Time" : "Construct Satellite", OrbitIcon)
        {
            Question = isTooLate ? AskToBuildTooLate(type) : AskToBuild(type, elevatorCity),
            Refusal = "No credits for this satellite",
            Price = () => new(Credits: orbit.priceForSatelliteOfType(type)),
            CheckAvailability = () =>
            {
                var hasBegun = GetState(type) is { IsBuilt: true } or { IsUnderConstruction: true };
                if (hasBegun) return false;
                return !isElevator || CheckElevatorCity(elevatorCity);
            },
            Deliver = () =>
            {
                orbit.StartConstruction(type);
                if (elevatorCity != null)
                    orbit.elevatorBase = elevatorCity.siteID;
            },
            TrackedAction = new("construct_satellite", type),
        }.ShowTo(World);
    }

    /// <summary>Offers to finish the construction of a satellite at once.</summary>
    public void Hurry(QVSatelliteType type) => new Offer("Hurry Construction", OrbitIcon)
    {
        Question = new("Hurry this satellite?", GetName(type)),
        Refusal = "No points to hurry this satellite",
        Price = () => new(Points: World.orbit.HurryCost(type)),
        IsStillRelevant = () => GetState(type).IsUnderConstruction,
        Deliver = () => World.orbit.hurrySatelliteConstructionOfType(type),
        TrackedAction = new("hurry_satellite_construction"),
    }.ShowTo(World);

    /// <summary>Asks the player whether to cancel the construction of a satellite.</summary>
    public void Cancel(QVSatelliteType type) => new Offer("Cancel Satellite Construction", OrbitIcon)
    {
        Question = new("Cancel this construction?", GetName(type)),
        IsStillRelevant = () => GetState(type).IsUnderConstruction,
        Deliver = () => World.orbit.cancelSatelliteConstructionOfType(type),
        OnDelivered = Refresh,
    }.ShowTo(World);

    internal static string GetName(QVSatelliteType type) => QVLocalization.stringForKey(QVOrbit.FindTexts(type)!.Name);

    /// <summary>Returns the question whether to build the defense network even though the asteroid will arrive first.</summary>
    static PricedText AskToBuildTooLate(QVSatelliteType type) =>
        new("Begin too late?", GetName(type), Price.Placeholder, FormatConstructionTime(type));

    /// <param name="elevatorCity">The city in which a space elevator will be built. Null for other satellites.</param>
    static PricedText AskToBuild(QVSatelliteType type, QVCity? elevatorCity)
    {
        var place = elevatorCity == null ? "" : QVLocalization.stringForKey(" in %@", elevatorCity.name);
        return new("Build this satellite?", GetName(type), place, Price.Placeholder, FormatConstructionTime(type));
    }

    /// <summary>
    /// Returns whether the space elevator can still be built in a city, which must be on the equator. Otherwise, offers to build
    /// the elevator in another city, or tells the player why there is none.
    /// </summary>
    bool CheckElevatorCity(QVCity? city)
    {
        if (city != null && World.cities.Contains(city)) return true;

        if (World.equatorialCity() != null)
            Begin(QVSatelliteType.SpaceElevator);
        else
            ShowNoElevatorCity();
        return false;
    }

    /// <summary>
    /// Tells the player that there is no city on the equator. If a city can be founded there, offers to do so. Otherwise, the
    /// message says what prevents it.
    /// </summary>
    void ShowNoElevatorCity()
    {
        var obstacle = DescribeEquatorialObstacle();
        var text = $"{QVLocalization.stringForKey("No city at the equator")}\n\n{obstacle}".Trim();
        new Notice(QVLocalization.stringForKey("No Socket Site Available"), text)
        {
            Icon = OrbitIcon,
            IsTinted = true,
            No = obstacle == "" ? new(QVLocalization.stringForKey("Found a New City"), OpenEquatorMap) : null,
        }.Show();
    }

    /// <summary>Returns what prevents a new city on the equator. Empty if nothing does.</summary>
    static string DescribeEquatorialObstacle()
    {
        var obstacles = World.FindEquatorialObstacles();
        if (obstacles == null) return QVLocalization.stringForKey("No ground at the equator");
        if (obstacles is []) return "";

        var names = string.Join(QVLocalization.ListSeparator, obstacles.Select(static site => site.name));
        return QVLocalization.stringForKey("What is in the way at the equator", names);
    }

    /// <summary>Opens the map for founding a city, and highlights the equator.</summary>
    void OpenEquatorMap()
    {
        var offer = NewCityPlacementViewController.CreateFoundingOffer(isCity: true);
        if (!offer.TryGetPrice(World, out _)) return;

        NewCityPlacementViewController.Open(isCity: true, highlightEquator: true);
    }
}
