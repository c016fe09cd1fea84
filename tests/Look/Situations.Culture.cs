using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the culture panel with points to spend.</summary>
    public static void Culture(HeadlessHost host) => OpenCulture(host, points: 4);

    /// <summary>Shows the culture panel of a world with the Lagrange Academy, where changes cost no points.</summary>
    public static void CultureAcademy(HeadlessHost host) => OpenCulture(host, points: 0, hasAcademy: true);

    /// <summary>Shows the culture panel at the largest interface size, at which it scrolls.</summary>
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

    /// <summary>Shows the question before the last step to independence. The other 19 steps have a different one.</summary>
    public static void CultureLastStep(HeadlessHost host)
    {
        Culture(host);
        AppDelegate.currentGame.independence = 0.95;
        Ask(host, hub => hub.independenceTapped());
    }

    /// <summary>Shows the notice that the people are independent, but that their faction also has another goal.</summary>
    public static void CultureNotYetWon(HeadlessHost host)
    {
        CultureLastStep(host);
        Notice.Open[^1].Choose(Notice.Open[^1].Yes);
        host.Step(1);
    }

    public static void CultureFaction(HeadlessHost host)
    {
        Culture(host);
        Ask(host, hub => hub.DisplayFactionInfoPopup());
    }

    public static void CultureTutorial(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        world.cultureBonus = 1;
        OpenHub(host, world, TutorialStep.CultureSection);
        OpenPanel(host, "rightButton");
        SkipGuideTexts(host);
    }

    /// <summary>Shows a change that the player's faction refuses, because it is against the faction's beliefs.</summary>
    public static void CultureRefusal(HeadlessHost host)
    {
        Culture(host);
        AppDelegate.currentGame.economy = 0;
        Ask(host, hub => hub.economyTapped());
    }

    /// <summary>Shows the notice that reveals why the cities of Lethe are empty.</summary>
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
        var world = CreateFirstWorld();
        world.cities.Add(new(null, 0.25, 0.5, 0.9) { name = "Arcadia", population = 1_234_567 });
        world.independence = 0.35;
        world.politics = 0.2;
        world.values = -0.1;
        world.cultureSpent = 13 - points; // the world has earned 13 points
        world.orbit.hasBuiltAcademy = hasAcademy;
        OpenHub(host, world);
        OpenPanel(host, "rightButton", seconds: 3);
    }
}
