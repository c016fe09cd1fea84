namespace Verdanova.Game;

// Work in orbit: begun for credits, finished at once for premium points, or given up. While the player is asked the world goes
// on: what he confirms is looked at once more.
public sealed partial class GameViewController
{
    public void beginSatelliteConstruction(QVSatelliteType type)
    {
        if (IsPaused() || StateOf(type) is not { IsBuilt: false, IsUnderWay: false }) return;
        var (world, price) = (QVCurrentGame!, QVCurrentGame!.orbit.priceForSatelliteOfType(type));
        var socket = type == QVSatelliteType.SpaceElevator ? world.equatorialCity() : null;
        if (type == QVSatelliteType.SpaceElevator && socket == null)
            new Notice(QVLocalization.stringForKey("No Socket Site Available"), QVLocalization.stringForKey(
                "The Space Elevator rises from a city between 3°N and 3°S, and there is none on this world yet."))
            {
                Icon = OrbitIcon,
                IsTinted = true,
                No = new(QVLocalization.stringForKey("Found a New City"), FoundOnEquator),
            }.Show();
        else if (AppDelegate.CanPay(price, "Completing this satellite would cost %@, while you currently only have %@.", OrbitIcon)) Ask("Construct Satellite", QVLocalization.stringForKey(
            "Construction on the %@%@ will cost %@ and take %@ to complete. \n\nWould you like to begin construction now?",
            NameOf(type), socket == null ? "" : QVLocalization.stringForKey(" in %@", socket.name),
            QVConstants.QVFormatCurrency(price), TimeToBuild(type)), OrbitIcon, () => Begin(type, socket));
    }

    public void hurrySatelliteTapped(QVSatelliteType type)
    {
        if (IsPaused() || !StateOf(type).IsUnderWay) return;
        var cost = QVCurrentGame!.orbit.HurryCost(type);
        if (cost > QVArchiver.LoadAll().op)
            AppDelegate.RefuseForPoints("Completing this satellite would cost %d %@, while you currently only have %d.", cost, OrbitIcon);
        else Ask("Hurry Construction", QVLocalization.stringForKey(
            "Completing the %@ immediately will cost %d %@.\n\nAre you sure you want to continue?", NameOf(type), Numbers.Shown(cost),
            QVConstants.PointsWord(cost)), OrbitIcon, () => Hurry(type));
    }

    public void cancelSatelliteTapped(QVSatelliteType type)
    {
        if (IsPaused() || !StateOf(type).IsUnderWay) return;
        Ask("Cancel Satellite Construction", QVLocalization.stringForKey(
            "Are you sure you want to cancel construction of this %@?\n\nWe will be able to recover some of the construction costs, but the amount already spent will be lost.",
            NameOf(type)), OrbitIcon, () =>
            {
                if (IsPaused() || !StateOf(type).IsUnderWay) return;
                QVCurrentGame!.orbit.cancelSatelliteConstructionOfType(type);
                QVCurrentGame.saveGame(false);
                refreshSatellites();
            });
    }

    void Begin(QVSatelliteType type, QVCity? socket)
    {
        var (world, price) = (QVCurrentGame!, QVCurrentGame!.orbit.priceForSatelliteOfType(type));
        if (world.paused || price > world.money || socket != null && !world.cities.Contains(socket)
            || StateOf(type) is not { IsBuilt: false, IsUnderWay: false })
        {
            beginSatelliteConstruction(type); // says what has come in the way
            return;
        }
        world.orbit.beginSatelliteConstructionOfType(type);
        if (socket != null) world.orbit.elevatorBase = socket.siteID;
        AppDelegate.TrackDeed("construct_satellite", type, EconomyChange.Credits(-price));
        world.saveGame(false);
        refreshSatellites();
    }

    void Hurry(QVSatelliteType type)
    {
        var (world, cost) = (QVCurrentGame!, QVCurrentGame!.orbit.HurryCost(type));
        if (world.paused || !StateOf(type).IsUnderWay || cost > QVArchiver.LoadAll().op)
        {
            hurrySatelliteTapped(type);
            return;
        }
        AppDelegate.TrackDeed("hurry_satellite_construction", null, EconomyChange.Points(-cost));
        world.Buy(cost, () => world.orbit.hurrySatelliteConstructionOfType(type));
        refreshSatellites();
    }

    /// <summary>The way to the map, where the equator shines.</summary>
    void FoundOnEquator()
    {
        if (!NewCityPlacementViewController.CanPay(isCity: true)) return;
        NewCityPlacementViewController.isCity = NewCityPlacementViewController.highlightEquator = true;
        Scenes.Load(nameof(NewCityPlacementViewController));
    }

    static string NameOf(QVSatelliteType type) => QVLocalization.stringForKey(QVOrbit.infoForSatelliteType(type)!["name"]);

    string TimeToBuild(QVSatelliteType type) => RKConstants.stringWithDurationAndStyle(
        QVCurrentGame!.orbit.SecondsToBuild(type), RKDurationStringStyle.Abbreviated, hideZeroes: true);
}
