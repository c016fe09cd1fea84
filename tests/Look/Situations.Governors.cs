using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVGovernorType;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows the governors panel. Some governors are assigned to cities, some can be upgraded, and most are still locked.
    /// </summary>
    public static void Governors(HeadlessHost host)
    {
        OpenSettledHub(host);
        SetGovernors((Common1, 40, 4), (Common2, 7, 1), (Common4, 3, 1), (Common9, 1, 0), (Common13, 17, 3), (Rare2, 60, 5),
            (Rare9, 1, 1), (Epic6, 7, 2));
        var cities = AppDelegate.currentGame.cities;
        QVGovernor.GovernorForType(Common1).AssignToCity(cities[0]);
        if (cities.Count > 1)
            QVGovernor.GovernorForType(Epic6).AssignToCity(cities[1]);
        OpenPanel(host, "bottomFarRightButton");
    }

    /// <summary>Shows the governors panel on the first day, without any governors, but with a free pack of cards.</summary>
    public static void GovernorsFew(HeadlessHost host)
    {
        OpenSettledHub(host);
        OpenPanel(host, "bottomFarRightButton");
    }

    /// <summary>Shows the governors panel after the guide has introduced the governors.</summary>
    public static void GovernorsTutorial(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld(), TutorialStep.GovernorWelcome);
        OpenPanel(host, "bottomFarRightButton");
        SkipGuideTexts(host);
    }

    public static void GovernorsMany(HeadlessHost host)
    {
        OpenSettledHub(host);
        SetGovernors([.. Enum.GetValues<QVGovernorType>()[..44].Select(static type => (type, 400 - 8 * (int)type,
            10 - (int)type / 5))]);
        OpenPanel(host, "bottomFarRightButton");
    }

    /// <summary>Shows the details of a governor who is assigned to a city.</summary>
    public static void Governor(HeadlessHost host)
    {
        Governors(host);
        ShowGovernor(host, Epic6);
    }

    /// <summary>Shows the details of a governor who can be unlocked but is unknown until then.</summary>
    public static void GovernorLocked(HeadlessHost host)
    {
        Governors(host);
        ShowGovernor(host, Common9);
    }

    /// <summary>Shows the list of cities to which a governor can be assigned.</summary>
    public static void GovernorCities(HeadlessHost host)
    {
        Governors(host);
        QVGovernor.GovernorForType(Epic6).ShowCityAssignmentList();
        host.Step(0.6);
    }

    /// <summary>Shows the cards from a pack that has just been opened.</summary>
    public static void GovernorCards(HeadlessHost host)
    {
        GovernorsFew(host);
        Goods.Deliver("pack.governor.2");
        host.Step(2);
    }

    /// <summary>Shows where the player can get governor cards.</summary>
    public static void GovernorPacks(HeadlessHost host)
    {
        Governors(host);
        GovernorsSectionViewController.OpenGovernorStore();
        host.Step(0.6);
    }

    public static void CityGovernor(HeadlessHost host)
    {
        var city = CreateSettledMars().cities[0];
        SetGovernors((Epic2, 45, 4));
        QVGovernor.GovernorForType(Epic2).AssignToCity(city);
        OpenGovernor(host, city);
    }

    /// <summary>Shows the question before unassigning a governor without whom some people would lose their homes.</summary>
    public static void CityGovernorNeeded(HeadlessHost host)
    {
        CityGovernor(host);
        var city = AppDelegate.currentGame.cities[0];
        city.population = city.habitations;
        city.Governor().RequestUnassignment();
        host.Step(0.6);
    }

    /// <summary>Shows a city without a governor.</summary>
    public static void CityGovernorNone(HeadlessHost host) => OpenGovernor(host, CreateSettledMars().cities[0]);

    /// <summary>Shows the governors who can be assigned to a city.</summary>
    public static void CityGovernorChoice(HeadlessHost host)
    {
        CityGovernorNone(host);
        SetGovernors((Common1, 40, 4), (Rare2, 60, 5), (Epic5, 1, 0));
        var culturePane = Scenes.FindComponent<ExamineCityViewController>()!.cultureContainer!;
        host.Tap(HeadlessHost.CenterOf(culturePane.GetAllInChildren<RKButton>()[^1].Node));
        host.Step(1);
    }

    static void OpenGovernor(HeadlessHost host, QVCity city)
    {
        OpenSite(host, city);
        Scenes.FindComponent<QVSegmentedControl>()!.ControlChanged(1);
        host.Step(0.5);
    }

    static void ShowGovernor(HeadlessHost host, QVGovernorType type)
    {
        QVGovernor.GovernorForType(type).ShowDetailPopup();
        host.Step(0.6);
    }

    static void SetGovernors(params (QVGovernorType Type, int Shards, int Level)[] cards)
    {
        foreach (var (type, shards, level) in cards)
        {
            var governor = QVGovernor.GovernorForType(type);
            governor.shards = shards;
            governor.level = level;
        }
    }
}
