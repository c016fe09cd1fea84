using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>There are points to be spent.</summary>
    public static void Culture(HeadlessHost host) => OpenCulture(host, points: 4);

    /// <summary>The academy in orbit lets the people change freely.</summary>
    public static void CultureAcademy(HeadlessHost host) => OpenCulture(host, points: 0, hasAcademy: true);

    /// <summary>With the largest interface, where it scrolls.</summary>
    public static void CultureLarge(HeadlessHost host)
    {
        QVArchiver.Save(500, QVConstants.QVScreenResolution);
        Culture(host);
    }

    public static void CultureQuestion(HeadlessHost host)
    {
        Culture(host);
        Ask(host, hub => hub.economyTapped());
    }

    public static void CultureIndependence(HeadlessHost host)
    {
        Culture(host);
        Ask(host, hub => hub.independenceTapped());
    }

    /// <summary>The greatest moment of a world: another one than the nineteen before.</summary>
    public static void CultureLastStep(HeadlessHost host)
    {
        Culture(host);
        AppDelegate.currentGame.independence = 0.95;
        Ask(host, hub => hub.independenceTapped());
    }

    /// <summary>Its people are independent, but their faction wants something else besides.</summary>
    public static void CultureNotYetWon(HeadlessHost host)
    {
        CultureLastStep(host);
        Notice.Open[^1].Give(Notice.Open[^1].Yes);
        host.Step(1);
    }

    public static void CultureFaction(HeadlessHost host)
    {
        Culture(host);
        Ask(host, hub => hub.DisplayFactionInfoPopup());
    }

    public static void CultureTutorial(HeadlessHost host)
    {
        var world = FirstWorld();
        world.cultureBonus = 1;
        OpenHub(host, world, TutorialStep.CultureSection);
        OpenPanel(host, "rightButton");
        HearOut(host);
    }

    /// <summary>A faction keeps away from what it is against.</summary>
    public static void CultureRefusal(HeadlessHost host)
    {
        Culture(host);
        AppDelegate.currentGame.economy = 0;
        Ask(host, hub => hub.economyTapped());
    }

    /// <summary>What lies behind the empty cities.</summary>
    public static void CultureFate(HeadlessHost host)
    {
        var world = AppDelegate.currentGame = new("Lethe") { independence = 0.3, cultureBonus = 1 };
        world.setFaction(QVFaction.UNSA);
        OpenHub(host, world);
        OpenPanel(host, "rightButton");
        Scenes.FindComponent<GameViewController>()!.independenceTapped();
        host.Step(0.7);
        host.Tap("yesButton");
        host.Step(1);
    }

    static void OpenCulture(HeadlessHost host, int points, bool hasAcademy = false)
    {
        var world = FirstWorld();
        world.cities.Add(new(null, 0.25, 0.5, 0.9) { name = "Arcadia", population = 1_234_567 });
        (world.independence, world.politics, world.values) = (0.35, 0.2, -0.1);
        world.cultureSpent = 13 - points; // so many have been earned
        world.orbit.hasBuiltAcademy = hasAcademy;
        OpenHub(host, world);
        OpenPanel(host, "rightButton", seconds: 3);
    }
}
