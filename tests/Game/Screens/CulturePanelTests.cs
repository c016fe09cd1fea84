using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the hub's culture panel.</summary>
public sealed class CulturePanelTests : HubTest
{
    QVGame world = null!;
    GameViewController hub = null!;

    Node Panel => hub.mainCanvas!.Node.Find("343")!;
    Node IndependenceSection => Panel.Find("Independence")!;

    void Open(string planet = "Mars", int points = 1, double independence = 0, bool hasAcademy = false,
        TutorialStep step = TutorialStep.Infinity)
    {
        world = World(planet);
        world.cultureBonus = points;
        world.independence = independence;
        world.setFaction(QVFaction.Gaians);
        world.orbit.hasBuiltAcademy = hasAcademy;
        hub = OpenHub(world, step);
        Tap(hub.hexField!.Find("rightButton")!);
        Step(2);
    }

    void Tap(Node view)
    {
        Host.Tap(HeadlessHost.CenterOf(view));
        Step(0.7);
    }

    void TapYes() => Tap(Scenes.FindComponent<QVPermissionPopup>()!.yesButton.Node);

    static string Text(Node section, string name) => section.Find(name)!.Get<Label>()!.Text;

    [Fact]
    public void A_culture_point_changes_a_value_in_the_chosen_direction()
    {
        Open(points: 2);
        var messages = new List<object>();
        Tracking.Tracked += Listen;
        Assert.Equal("2 CULTURE POINTS AVAILABLE", Text(IndependenceSection, "5"));

        Tap(Panel.Find("GOVERNMENT")!);
        var question = Notice.Open.Single();
        question.Choose(question.No!);
        Assert.Equal((0.1, 1), (Math.Round(world.politics, 5), world.culturePointsAvailable()));
        Assert.Equal(("+5% financial growth, -5% population growth", "1 CULTURE POINT AVAILABLE"),
            (Text(Panel.Find("GOVERNMENT")!, "5"), Text(IndependenceSection, "5")));

        hub.politicsTapped();
        question = Notice.Open.Single();
        world.cultureBonus = 0; // as if the last point had been spent in the meantime
        question.Choose(question.Yes);
        Step(0.1);
        Assert.Equal((0.1, 0), (Math.Round(world.politics, 5), world.cultureSpent));

        Tracking.Tracked -= Listen;
        Assert.Equal(["GOVERNMENT"], messages);

        // Without a point, the player can still read what a step would do, and when the next point comes.
        Tap(Panel.Find("GOVERNMENT")!);
        question = Notice.Open.Single();
        Assert.Equal((false, false), (question.Yes.IsPossible, question.No!.IsPossible));
        Assert.Contains("Next Point", question.Text);

        void Listen(string title, IReadOnlyDictionary<string, object> values)
        {
            if (values.TryGetValue("culture_type", out var cultureType))
                messages.Add(cultureType);
        }
    }

    [Fact]
    public void A_change_that_leaves_people_homeless_must_be_confirmed()
    {
        Open();
        var city = new QVCity(null, 0.5, 0.5, 0.6) { population = 500 };
        city.addFacilityOfLevel(QVFacilityType.Habitations1HabUnit, 1);
        world.cities.Add(city);
        city.IncrementPopulationValues(0);
        city.population = city.habitations;
        CloseNotices();

        var before = world.environmentalism;
        hub.ecopolicyTapped();
        Notice.Open.Single().Choose(Notice.Open.Single().No!);
        Assert.Equal((before, "Too Few Homes"), (world.environmentalism, Notice.Open.Single().Title));

        Notice.Open.Single().Choose(Notice.Open.Single().Yes);
        Assert.Equal((0.1, 0), (Math.Round(world.environmentalism - before, 5), Notice.Open.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_income_reflects_a_culture_change_at_once(bool hasAcademy)
    {
        Open(hasAcademy: hasAcademy);
        var outpost = new QVOutpost("", 0.3, 0.6);
        outpost.modules.Add(new() { level = 1, resourceQuantity = 100_000, Richness = 1 });
        world.outposts.Add(outpost);

        var before = world.updateMoneyGrowthStatus();
        if (hasAcademy)
        {
            Panel.Find("GOVERNMENT")!.Find("4")!.Get<Slider>()!.Value = 9;
        }
        else
        {
            hub.politicsTapped();
            Notice.Open.Single().Choose(Notice.Open.Single().No!);
        }
        Assert.Equal(0.1, world.politics, 5);
        Assert.Equal(1.05 * before, world.moneyGrowthStatus(), 5);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void Keys_do_not_answer_a_culture_question(Key key)
    {
        Open();
        Tap(Panel.Find("GOVERNMENT")!);
        Host.PressKey(key);
        Step(1);
        Assert.Equal((0, 1, 1), (world.politics, world.culturePointsAvailable(), Notice.Open.Count));
    }

    [Theory]
    [InlineData(-0.1, true)]
    [InlineData(0, false)]
    public void A_faction_limits_its_culture(double economy, bool canIndustrialize)
    {
        Open();
        world.economy = economy;
        hub.economyTapped();
        Assert.Equal((canIndustrialize, true), (Notice.Open.Single().No!.IsPossible, Notice.Open.Single().Yes.IsPossible));
    }

    [Fact]
    public void With_the_academy_the_culture_can_be_changed_for_free()
    {
        Open(points: 0, hasAcademy: true);
        var section = Panel.Find("ECONOMY")!;
        var slider = section.Find("4")!.Get<Slider>()!;
        Assert.Equal((20, 16), (slider.Max, slider.Value)); // the slider's handle is near the word that applies

        slider.Value = 7;
        Assert.Equal((0.3, "+15% construction speed, -15% biomass growth"), (world.economy, Text(section, "5")));
        Assert.Equal((true, false), (section.Find("2")!.Get<Label>()!.Bold, section.Find("3")!.Get<Label>()!.Bold));

        slider.Value = 10;
        Assert.Equal((0, false, false),
            (world.economy, section.Find("2")!.Get<Label>()!.Bold, section.Find("3")!.Get<Label>()!.Bold));
        Assert.Equal(0, world.culturePointsAvailable());
    }

    [Fact]
    public void Opposite_culture_changes_cancel_each_other_out()
    {
        Open();
        world.economy = 0;
        foreach (var step in new[] { 0.1, 0.1, 0.1, -0.1, -0.1, -0.1 })
            world.changeCultureEconomySpendPoint(step, false);
        world.cultureBonus = 0; // makes the panel refresh
        Step(0.1);
        var section = Panel.Find("ECONOMY")!;
        Assert.Equal(("+0% construction speed, +0% biomass growth", false),
            (Text(section, "5"), section.Find("2")!.Get<Label>()!.Bold));
    }

    [Fact]
    public void Several_points_can_be_spent_on_independence_at_once()
    {
        Open(points: 5, independence: 0.85);
        Assert.True(hub.GetPanel<CulturePanel>().IsRunning("Pulse"));
        Tap(IndependenceSection);
        Assert.False(hub.GetPanel<CulturePanel>().IsRunning("Pulse"));

        var popup = Scenes.FindComponent<QVPermissionPopup>()!;
        var slider = popup.popupView.GetInChildren<Slider>()!;
        slider.Value = 20;
        Assert.Equal((3, "+15% Independence"), (slider.Value, popup.yesButton.Node.GetInChildren<Label>()!.Text));
        Assert.EndsWith("This costs 3 culture points.", popup.summaryLabel.Text);

        TapYes();
        var last = Notice.Open.Single(); // the last steps need a confirmation of their own
        Assert.Equal((0.85, "Achieve Independence"), (world.independence, last.Yes.Title));
        Assert.Contains(world.WorldNameInSentence(), last.Text);

        last.Choose(last.Yes);
        Assert.Equal((1, 2, 0),
            (Math.Round(world.independence, 5), world.culturePointsAvailable(), world.culturePointsUntilIndependence()));
        Assert.Null(IndependenceSection.Find("6"));
    }

    [Theory]
    [InlineData("Lethe", 0.3, "The Fate of Lethe", 0.35)]
    [InlineData("Lethe", 0.35, null, 0.4)]
    [InlineData("Cretacea", 0.95, "Are You Sure?", 0.95)]
    [InlineData("Cretacea", 0.9, null, 0.95)]
    public void Some_steps_toward_independence_tell_a_story_or_must_be_confirmed(string planet, double before, string? title,
        double after)
    {
        Open(planet, points: 3, independence: before);
        hub.independenceTapped();
        Step(0.7);
        TapYes();
        var notice = Notice.Open.SingleOrDefault();
        Assert.Equal((title, after), (notice?.Title, Math.Round(world.independence, 5)));

        if (title != "Are You Sure?") return;

        notice!.Choose(notice.Yes);
        Assert.Equal(1, Math.Round(world.independence, 5));
    }

    [Theory]
    [InlineData("Mars", 5, 5, 5, 5)]
    [InlineData("Lethe", 2, 2, 2, 1, 4, 3, 3, 3)] // two stories in a row: the investigation and the cure
    public void The_question_about_independence_depends_on_the_progress(string planet, params int[] repetitions)
    {
        Open(planet, points: 0);
        List<string> questions = [];
        for (var step = 0; step < 20; step++)
        {
            world.independence = step * 0.05;
            hub.independenceTapped();
            questions.Add(Notice.Open.Single().Text);
            CloseNotices();
        }
        Assert.Equal(repetitions, questions.GroupBy(question => question).Select(question => question.Count()));
    }

    [Theory]
    [InlineData(149, 0)]
    [InlineData(150, 1)]
    public void On_Expert_difficulty_steps_toward_independence_have_a_cooldown(long days, int questions)
    {
        Open();
        world.difficulty = QVGameDifficulty.Expert;
        world.increments = 1000 + days;
        world.lastIndependenceIncrement = 1000;
        hub.independenceTapped();
        Assert.Equal((questions, 1 - questions), (Scenes.FindComponents<QVPermissionPopup>().Count, Notice.Open.Count));
    }

    [Fact]
    public void The_panel_is_updated_when_a_culture_point_is_earned()
    {
        Open(points: 0);
        Assert.Equal(("0 CULTURE POINTS AVAILABLE", false),
            (Text(IndependenceSection, "5"), hub.GetPanel<CulturePanel>().IsRunning("Pulse")));

        Tap(IndependenceSection);
        Assert.False(Notice.Open.Single().Yes.IsPossible);

        world.cultureBonus = 1;
        Step(0.1);
        Assert.Equal("1 CULTURE POINT AVAILABLE", Text(IndependenceSection, "5"));
        Assert.True(hub.GetPanel<CulturePanel>().IsRunning("Pulse"));
    }

    [Fact]
    public void The_tutorial_guides_through_the_first_step_toward_independence()
    {
        Open(points: 0, step: TutorialStep.CultureSection);
        ReadMessages();
        Tap(IndependenceSection);
        TapYes();
        Assert.Equal((0.05, 0), (Math.Round(world.independence, 5), world.culturePointsAvailable()));
        Assert.Equal(TutorialStep.GoodLuck, world.tutorialStep);

        ReadMessages();
        Tap(hub.headerRightButtonObject!);
        Step(1);
        Assert.Null(AppDelegate.hexButtonLastTapped);
        Assert.Equal(TutorialStep.ViewPlanet, world.tutorialStep);

        void ReadMessages()
        {
            while (!AppDelegate.tutorialPopup!.Get<QVMultipleMessagePopup>()!.HasSaidAll)
                Tap(Scenes.Find("SafeArea")!);
            Step(0.5);
        }
    }
}
