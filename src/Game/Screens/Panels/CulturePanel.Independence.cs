using System.Collections;

namespace Verdanova.Game;

// The road to victory, at the top of the panel. It has 20 steps, each of which costs one culture point.
sealed partial class CulturePanel
{
    const double RoadStep = 0.05;
    const int RoadSteps = 20;

    /// <summary>The minimum time between two steps on Expert difficulty, in days of the world's calendar.</summary>
    const int RestBetweenSteps = 150;

    sealed record Road(string Id, string Step, string Steps, int Start, int End,
        string First, string Second, string Third, string Fourth, string? Last = null)
    {
        /// <summary>
        /// Returns the question to ask before the next step. It changes after each quarter of the road, so that the questions
        /// tell a story.
        /// </summary>
        public string Question(int stepsDone) => (4 * (stepsDone - Start) / (End - Start)) switch
        {
            0 => First,
            1 => Second,
            2 => Third,
            _ => Fourth,
        };
    }

    static readonly Dictionary<string, Road> roads = Table.Read<string, Road>("RoadTexts.txt");

    Road RoadTexts => roads[World.VictoryName()];

    int StepsDone => RoadSteps - World.culturePointsUntilIndependence();

    string Question => QVLocalization.stringForKey(RoadTexts.Question(StepsDone));

    /// <summary>
    /// The number of steps that the player can take now: one for each culture point, but no more than are left.
    /// </summary>
    int StepsPossible => Math.Min(World.culturePointsAvailable(), World.culturePointsUntilIndependence());

    bool CanTakeStep => StepsPossible > 0;

    void AddRoad(Node parent)
    {
        const float Left = 30 + PortraitSize + 10;
        var width = Width - 2 * Left;
        var section = AddSection("Independence", new(Left, SectionGap, width, RoadHeight - 2 * SectionGap), parent, CanTakeStep,
            World.culturePointsUntilIndependence() > 0 ? OfferSteps : null);
        var title = $"{World.VictoryTerm().InCapitals()}  {Numbers.Percent(World.independence * 100)}";
        Write("1", new(10, 7, width - 20, 22), title, 17, Alignment.MiddleCenter, section).Color = Color.White;
        AddSteps(new(14, 34, width - 28, 18), section);
        Write("5", new(10, 57, width - 20, 17), "", 13, Alignment.MiddleCenter, section);
        Write("threshold", new(10, 74, width - 20, 14), "", 11, Alignment.MiddleCenter, section);
        StartCoroutine(UpdatePointsWhileOpen(section));
    }

    /// <summary>
    /// Shows the steps in a row that ends with a flag. Completed steps are lit, and the next one pulses if it can be taken.
    /// </summary>
    void AddSteps(Rect frame, Node section)
    {
        const float Flag = 22;
        var done = StepsDone;
        var step = (frame.Width - Flag) / RoadSteps;
        for (var i = 0; i < RoadSteps; i++)
        {
            var isNext = i == done;
            Add(frame.X + i * step, step, "Road_Step", i < done ? 1 : isNext ? 0.6f : 0.25f);
            if (i < done || isNext && CanTakeStep)
            {
                var light = Add(frame.X + i * step, step, "Road_Step_Done", 1);
                if (isNext) StartCoroutine(UIKit.animateAlphaBackAndForth(light.Node, 0.8f));
            }
        }
        Add(frame.X + frame.Width - Flag + 4, Flag - 4, "Icon_Flag", done == RoadSteps ? 1 : 0.6f);

        Image Add(float x, float width, string sprite, float opacity)
        {
            var image = UIKit.addImage(x, frame.Y, width, frame.Height, section);
            (image.Sprite, image.Color, image.IsHitTestVisible) = (Assets.Get<Sprite>(sprite), QVConstants.QVColorBlueGlow.WithAlpha(opacity), false);
            return image;
        }
    }

    /// <summary>
    /// Keeps the number of culture points up to date while the section exists. The number changes with the population.
    /// </summary>
    public IEnumerator UpdatePointsWhileOpen(Node section)
    {
        var known = World.culturePointsAvailable();
        Show();
        while (section.Exists())
        {
            var points = World.culturePointsAvailable();
            if (points != known)
            {
                var isFirst = known == 0 || points == 0;
                known = points;
                if (isFirst) Refresh(); // the frames pulse only while there are points to spend
                else Show();
            }
            yield return null;
        }

        void Show()
        {
            section.Find("5")!.Get<Label>()!.Text = known == 1 ? QVLocalization.stringForKey("1 CULTURE POINT AVAILABLE")
                : QVLocalization.stringForKey("%d CULTURE POINTS AVAILABLE", Numbers.Format(known));
            section.Find("threshold")!.Get<Label>()!.Text = NextPoint();
        }
    }

    public void OfferSteps()
    {
        if (!World.CheckCanAct()) return;
        if (!CanTakeStep)
        {
            ShowNextStep();
            return;
        }
        if (World.difficulty == QVGameDifficulty.Expert && World.increments - World.lastIndependenceIncrement < RestBetweenSteps)
        {
            Notice.ShowMessage(World.VictoryRoad(), QVLocalization.stringForKey("Too soon for the next step"), Sign, isTinted: true);
            return;
        }
        if (World.culturePointsUntilIndependence() == 1 && RoadTexts.Last != null)
        {
            AskForLastSteps(1);
            return;
        }
        var isOneByOne = !AppDelegate.hasCompletedTutorial() || World.difficulty == QVGameDifficulty.Expert || World.planetName == "Lethe"
            || World.IsInBundle(QVWorldBundle.Trappist) || World.IsInBundle(QVWorldBundle.HistoricalEarths);
        AskForSteps(isOneByOne ? 1 : StepsPossible);
    }

    /// <summary>
    /// Lets players read about the next step before they have a culture point for it. The button for taking the step is disabled.
    /// </summary>
    void ShowNextStep() => new Notice(QVLocalization.stringForKey(World.VictoryRoad()),
        $"{Question}\n\n{PriceOf(1)}")
    {
        Icon = World.factionIcon(),
        Yes = new(QVLocalization.stringForKey(RoadTexts.Step), IsPossible: false),
        No = new(QVLocalization.stringForKey("Cancel")),
    }.Show();

    /// <param name="most">The maximum number of steps. If it is more than 1, the player chooses the number with a slider.</param>
    void AskForSteps(int most)
    {
        var popup = new Node("IndependencePopup").Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(World.VictoryRoad()));
        Tell(1);
        popup.setImage(Assets.Get<Sprite>(World.factionIcon()));
        popup.setYesTitle(QVLocalization.stringForKey(RoadTexts.Step));
        popup.setYesBlock(SpendPoint);
        popup.yesButton.InitForTutorial();
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        if (most > 1) AddChoice();
        popup.show();

        void Tell(int steps) => popup.setSummary($"{Question}\n\n{PriceOf(steps)}");

        void AddChoice()
        {
            const float SliderHeight = 24;
            popup.Body.setHeight(popup.Body.height() - SliderHeight - 4);
            var slider = GlassTheme.Slider(popup.popupView);
            UIKit.setToRect(new(popup.Body.left(), popup.yesButton.Node.top() + SliderHeight + 6, popup.Body.width(), SliderHeight), slider.Node);
            (slider.Max, slider.Min, slider.WholeNumbers) = (most, 1, true);
            slider.Changed += steps =>
            {
                popup.setYesTitle(QVLocalization.stringForKey(RoadTexts.Steps, Numbers.Format(steps * 5)));
                Tell((int)steps);
            };
            popup.setYesBlock(() =>
            {
                var steps = (int)slider.Value;
                if (steps >= World.culturePointsUntilIndependence()) AskForLastSteps(steps);
                else Take(steps);
            });
        }
    }

    /// <summary>Asks the player to confirm the steps that complete the road to victory.</summary>
    void AskForLastSteps(int steps) => new Notice(World.VictoryTerm(),
        QVLocalization.stringForKey(RoadTexts.Last, LanguageTables.Wording(RoadTexts.Last!).Contains("%@") ? [World.NameInSentence()] : []))
    {
        Icon = World.factionIcon(),
        HasFlare = true,
        Yes = new(World.VictoryRequirement(), () => Take(steps)),
        No = new(QVLocalization.stringForKey("Cancel")),
    }.Show();

    /// <summary>
    /// Takes a single step. On Lethe, the last step of the investigation also reveals the fate of the colony. On historical
    /// Earths, the last step has to be confirmed a second time.
    /// </summary>
    void SpendPoint()
    {
        if (!World.CheckCanAct() || !CanTakeStep) return;
        if (World.planetName == "Lethe" && World.independence <= QVConstants.QVLetheInvestigationBreakthroughThreshold
            && World.independence + RoadStep > QVConstants.QVLetheInvestigationBreakthroughThreshold) TellFateOfLethe();
        if (World.independence > 0.94 && World.IsInBundle(QVWorldBundle.HistoricalEarths)) AskToFinishSimulation();
        else Take(1);
    }

    void TellFateOfLethe() => new Notice(QVLocalization.stringForKey("The Fate of Lethe"), QVLocalization.stringForKey(
        "The fate of Lethe, told"))
    {
        Icon = World.factionIcon(),
        Size = new(600, 250),
        IsMessage = true,
    }.Show();

    void AskToFinishSimulation() => new Notice(QVLocalization.stringForKey("Are You Sure?"), QVLocalization.stringForKey(
        "Zevize: the last point",
        QVLocalization.stringForKey(World.LessonOfSimulation())))
    {
        Icon = "Icon_Zevize",
        IsTinted = true,
        Size = new(600, 275),
        Yes = new(QVLocalization.stringForKey("Confirm"), () => Take(1)),
        No = new(QVLocalization.stringForKey("Cancel")),
    }.Show();

    /// <summary>
    /// Takes a number of steps toward victory, or as many as are still possible, because the world goes on while the player is
    /// being asked. Each step costs one culture point.
    /// </summary>
    public void Take(int amount) => new Offer
    {
        CheckAvailability = () => CanTakeStep,
        Deliver = () =>
        {
            amount = Math.Min(amount, StepsPossible);
            for (var i = 0; i < amount; i++) World.changeCultureIndependence(RoadStep);
        },
        Then = () =>
        {
            AppDelegate.AdjustTrackCustomEvent("planet.progress", new() { ["action"] = "planet_level_up" },
                new("soft", "cp", -amount, "item", "victory", amount));
            Refresh();
            ShowClosePanelTutorial();
            if (World is { independence: > 0.99, hasBeenVictorious: false } && !World.IsVictoryPending()) TellWhatIsMissing();
        },
    }.SellTo(World);

    /// <summary>Tells the player that the road is complete, and what else their faction requires for victory.</summary>
    static void TellWhatIsMissing() => new Notice(
        $"{World.VictoryTerm()}  {Numbers.Percent(World.independence * 100)}",
        World.FactionGoal())
    {
        Icon = World.factionCharacter(),
        IsMessage = true,
    }.Show();

    protected override void OnOpen()
    {
        ShowClosePanelTutorial(); // in case the game was closed before the player saw it
        var road = scroll.Content!.Find("Independence")!.frame();
        AppDelegate.showTutorialStep(TutorialStep.CultureSection, "Culture",
            ["Tutorial: how points are earned", "Tutorial: what a point does"], road with { Y = road.Y - Top }, null, FramePosition.BottomRight);
    }

    void ShowClosePanelTutorial() => AppDelegate.showTutorialStep(TutorialStep.ExitCultureSection, "Culture",
    [
        "Tutorial: the end of the road", "Tutorial: how to grow", "Tutorial: much to do",
    ], Hub.headerRightButtonObject!.frame(), null, FramePosition.BottomRight);
}
