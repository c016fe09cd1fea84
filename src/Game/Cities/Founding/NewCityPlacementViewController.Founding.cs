namespace Verdanova.Game;

// Checks the chosen location, asks for a name, and founds the city or outpost.
public sealed partial class NewCityPlacementViewController
{
    /// <summary>
    /// The texts that explain why a city or an outpost can't be founded at a location, in the order of the error codes of
    /// <see cref="QVGame.canFoundSiteAtCoordinatesXAndY"/>, which start at 1.
    /// </summary>
    static readonly (string City, string Outpost)[] refusals =
    [
        ("City under water", "Outpost under water"),
        ("City too close to a site", "Outpost too close to a site"),
        ("City too close to a village", "Outpost too close to a village"),
        ("City under lava", "Outpost under lava"),
    ];

    /// <summary>Creates an offer to found a city or an outpost. The player chooses its location and name on the map.</summary>
    public static Offer CreateFoundingOffer(bool isCity) => new("", "Icon_Outpost")
    {
        Price = () => new(Credits: isCity ? AppDelegate.currentGame.newCityPrice() : AppDelegate.currentGame.newOutpostPrice()),
        Refusal = isCity ? "No credits for a city" : "No credits for an outpost",
        TrackedAction = new(isCity ? "found_new_colony" : "found_new_outpost"),
    };

    /// <summary>Returns whether the city or outpost can be founded at a location. If not, tells the player why.</summary>
    bool CheckLocation(double x, double y)
    {
        var answer = QVCurrentGame.canFoundSiteAtCoordinatesXAndY(x, y, isCity);
        if (answer == 0) return true;
        var (city, outpost) = answer == 3 && QVCurrentGame.natives.ContactedVillages().Count == 0
            ? ("Too close to strangers", "Too close to strangers")
            : refusals[answer - 1];
        Notice.ShowMessage("Invalid Location", QVLocalization.stringForKey(isCity ? city : outpost), QVCurrentGame.factionIcon());
        return false;
    }

    void AskForName(double x, double y)
    {
        Scenes.Find(nameof(QVPermissionPopup))?.DestroyNow();
        var question = SiteName.Ask(isCity, QVCurrentGame.cityNameSuggestion(), 101, 35);
        var height = QVSite.elevationForXPositionAndYPosition(x, y, QVCurrentGame) * QVCurrentGame.elevationRange - QVCurrentGame.seaLevel();
        question.AddLine(146, 40, QVLocalization.stringForKey("Coordinates: %.0f°%@, %.0f°%@\nElevation: %@",
            [.. SiteViewController.Coordinates(x, y), SiteViewController.FormatElevation(height)]), 12).Alignment = Alignment.UpperCenter;
        question.AddSuggestButton(QVCurrentGame.cityNameSuggestion);
        question.Popup.setYesTitle(QVLocalization.stringForKey("Build"));
        question.Popup.setYesBlock(() => FoundSite(question.Field.Text.Trim(), x, y));
        question.Popup.show();
    }

    void FoundSite(string name, double x, double y)
    {
        QVSite site = null!;
        (CreateFoundingOffer(isCity) with
        {
            CheckAvailability = () => CheckLocation(x, y) && SiteName.Check(name, isCity),
            Deliver = () =>
            {
                RandomPlanetName.Instanc.notAutomaticCreation = true; // otherwise, the game would choose another name
                site = isCity ? FoundCity(name, x, y) : FoundOutpost(name, x, y);
            },
            Then = () => goToSite(site),
        }).SellTo(QVCurrentGame);
    }

    QVCity FoundCity(string name, double x, double y)
    {
        var world = QVCurrentGame;
        var city = new QVCity(name, x, y);
        world.cities.Add(city);
        CityLightsRenderer.Refresh();
        if (world.canSupportFauna()) city.population = 100;
        else city.facilities.Add(QVFacility.facilityOfTypeAndLevelInCity(QVFacilityType.Habitations1HabUnit, 1, city));
        Report("City Built", "Prior Cities", world.cities.Count);
        world.ClearPopulationCaches();
        return city;
    }

    QVOutpost FoundOutpost(string name, double x, double y)
    {
        var outpost = new QVOutpost(name, x, y);
        QVCurrentGame.outposts.Add(outpost);
        CityLightsRenderer.Refresh();
        Report("Outpost Built", "Prior Outposts", QVCurrentGame.outposts.Count);
        return outpost;
    }

    void Report(string title, string countName, int count) => AppDelegate.LogCustom(title, new()
    {
        ["Planet Name"] = QVCurrentGame.planetName,
        [countName] = count,
        ["Habitability"] = QVCurrentGame.habitabilityDesc(),
    });
}
