namespace Verdanova.Game;

// Offers of worlds that the player doesn't own yet: all of them at once, in bundles, and one by one.
public sealed partial class StorePageViewController
{
    static IEnumerable<QVDictionary> GetWorldOffers()
    {
        if (AppDelegate.hasBoughtAllPlanets()) yield break;

        // Players who have the pass may still miss a world that an update has added.
        if (!Goods.HasAllAccessPass)
            yield return CreateAllWorldsOffer("All-Access Pass");
        foreach (var bundle in AppDelegate.UnpurchasedBundles())
            yield return CreateBundleOffer(bundle);
        if (!AppDelegate.HasPurchasedPlanet("Random"))
        {
            yield return CreateProductOffer(
                RandomPlanetViewController.Product, "Random Planet Generator", "Infinite Playable Worlds", "Bundle_Random");
        }
        foreach (var world in AppDelegate.UnpurchasedWorlds())
            yield return CreateWorldOffer(world);
    }

    static QVDictionary CreateWorldOffer(string world)
    {
        var note = world switch
        {
            "Venus" => "To unlock for free,\nachieve victory on Mars",
            "Earth" => "To unlock for free,\nachieve victory on Venus",
            _ => WorldGuide.Describe(world),
        };
        var bundle = TitleOf(AppDelegate.bundleForPlanet(world));
        return CreateProductOffer($"com.corvane.verdanova.Planets.{world}", world, bundle, $"Planet_{world}_Icon",
            ("note", note));
    }

    static QVDictionary CreateAllWorldsOffer(string title) => CreateProductOffer("com.corvane.verdanova.Planets.All", title,
        "All Current & Future Worlds", "Bundle_All", ("badge", FormatDiscount(50)));

    static QVDictionary CreateBundleOffer(QVWorldBundle bundle)
    {
        var isTerrestrial = bundle == QVWorldBundle.Terrestrial;
        var count = AppDelegate.planetsInBundleAtIndex(bundle).Count;
        var subtitle = QVLocalization.stringForKey("%@ World Bundle", Numbers.Format(count));
        var icon = isTerrestrial ? "Bundle_Terrestrial" : $"Bundle_{AppDelegate.BundleNames()[(int)bundle]}";
        var badge = bundle switch
        {
            QVWorldBundle.Neptune => null,
            QVWorldBundle.Terrestrial => FormatDiscount(50),
            _ => FormatDiscount(100f / count),
        };
        var note = isTerrestrial ? "To unlock for free,\nachieve victory on Mars & Venus" : null;

        return CreateProductOffer(
            StartingWorlds.ProductOf(bundle), TitleOf(bundle), subtitle, icon, ("badge", badge), ("note", note));
    }

    static string TitleOf(QVWorldBundle bundle) => AppDelegate.BundleDisplayNames()[(int)bundle];

    static string FormatDiscount(float percent) => QVLocalization.stringForKey("%@%% Off!", Numbers.Format(percent));
}
