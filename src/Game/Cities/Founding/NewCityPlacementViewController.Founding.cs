namespace Verdanova.Game;

// Checks the chosen location, asks for a name, and founds the city or outpost.
public sealed partial class NewCityPlacementViewController
{
    /// <summary>Results of <see cref="QVGame.canFoundSiteAtCoordinatesXAndY"/>.</summary>
    const int NoError = 0, TooCloseToVillage = 3;

    /// <summary>
    /// The texts that explain why a city or an outpost can't be founded at a location, in the order of the error codes of
    /// <see cref="QVGame.canFoundSiteAtCoordinatesXAndY"/>, which start at 1.
    /// </summary>
    static readonly (string City, string Outpost)[] errorTexts =
    [
        ("City under water", "Outpost under water"),
        ("City too close to a site", "Outpost too close to a site"),
        ("City too close to a village", "Outpost too close to a village"),
        ("City under lava", "Outpost under lava"),
    ];

    /// <summary>The new city or outpost, or null until it has been founded.</summary>
    QVSite? foundedSite;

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
        var error = QVCurrentGame.canFoundSiteAtCoordinatesXAndY(x, y, isCity);
        if (error == NoError) return true;

        Notice.ShowMessage("Invalid Location", QVLocalization.stringForKey(GetErrorText(error)), QVCurrentGame.factionIcon());
        return false;
    }

    /// <summary>Returns the translation key of the text for an error code.</summary>
    static string GetErrorText(int error)
    {
        // The player doesn't know yet that there are villages.
        if (error == TooCloseToVillage && QVCurrentGame.natives.ContactedVillages().Count == 0)
            return "Too close to strangers";

        var (cityText, outpostText) = errorTexts[error - 1];
        return isCity ? cityText : outpostText;
    }

    /// <summary>Shows the coordinates and elevation of a location, and asks the player for a name.</summary>
    void AskForName(double x, double y)
    {
        Scenes.Find(nameof(QVPermissionPopup))?.DestroyNow();
        var question = SiteName.Ask(isCity, QVCurrentGame.cityNameSuggestion(), top: 101, height: 35);
        var description = question.AddLine(146, 40, DescribeLocation(x, y), 12);
        description.Alignment = Alignment.UpperCenter;
        question.AddSuggestButton(QVCurrentGame.cityNameSuggestion);
        question.Popup.setYesTitle(QVLocalization.stringForKey("Build"));
        question.Popup.setYesBlock(() => FoundSite(question.Field.Text.Trim(), x, y));
        question.Popup.show();
    }

    static string DescribeLocation(double x, double y)
    {
        var elevation = QVSite.elevationForXPositionAndYPosition(x, y, QVCurrentGame) * QVCurrentGame.elevationRange;
        var elevationText = SiteViewController.FormatElevation(elevation - QVCurrentGame.seaLevel());
        return QVLocalization.stringForKey("Coordinates: %.0f°%@, %.0f°%@\nElevation: %@",
            [.. SiteViewController.GetCoordinateTexts(x, y), elevationText]);
    }

    /// <summary>
    /// Founds the city or outpost if the player can afford it and the name is valid, and then opens its screen.
    /// </summary>
    void FoundSite(string name, double x, double y)
    {
        var offer = CreateFoundingOffer(isCity) with
        {
            CheckAvailability = () => CheckLocation(x, y) && SiteName.Check(name, isCity),
            Deliver = () =>
            {
                RandomPlanetName.Instanc.notAutomaticCreation = true; // otherwise, the game would choose another name
                foundedSite = isCity ? FoundCity(name, x, y) : FoundOutpost(name, x, y);
            },
            OnDelivered = () => goToSite(foundedSite!),
        };
        offer.AcceptFor(QVCurrentGame);
    }

    /// <summary>Founds a city. If people can't live outside yet, the city already has homes, but no people.</summary>
    QVCity FoundCity(string name, double x, double y)
    {
        var world = QVCurrentGame;
        var city = new QVCity(name, x, y);
        world.cities.Add(city);
        CityLightsRenderer.Refresh();
        if (world.canSupportFauna())
            city.population = 100;
        else
            city.facilities.Add(QVFacility.facilityOfTypeAndLevelInCity(QVFacilityType.Habitations1HabUnit, 1, city));
        LogFounding("City Built", "Prior Cities", world.cities.Count);
        world.ClearPopulationCaches();
        return city;
    }

    QVOutpost FoundOutpost(string name, double x, double y)
    {
        var outpost = new QVOutpost(name, x, y);
        QVCurrentGame.outposts.Add(outpost);
        CityLightsRenderer.Refresh();
        LogFounding("Outpost Built", "Prior Outposts", QVCurrentGame.outposts.Count);
        return outpost;
    }

    static void LogFounding(string title, string countName, int count) => AppDelegate.LogCustom(title, new()
    {
        ["Planet Name"] = QVCurrentGame.planetName,
        [countName] = count,
        ["Habitability"] = QVCurrentGame.habitabilityDesc(),
    });
}
