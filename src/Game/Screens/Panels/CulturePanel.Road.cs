using System.Collections;

namespace Verdanova.Game;

// The road to victory, at the top of the panel. It has 20 steps, each of which costs one culture point.
sealed partial class CulturePanel
{
    const int RoadSteps = 20;

    /// <summary>The change of <see cref="QVGame.independence"/> with each step.</summary>
    const double IndependencePerStep = 1.0 / RoadSteps;

    /// <summary>The minimum time between two steps on Expert difficulty, in days of the world's calendar.</summary>
    const int ExpertStepInterval = 150;

    const string RoadName = "Independence", PointsLabelName = "5", NextPointLabelName = "threshold";

    static RoadTexts Texts => RoadTexts.Of(World);

    static int CompletedSteps => RoadSteps - World.culturePointsUntilIndependence();

    /// <summary>The question to ask before the next step.</summary>
    static string NextQuestion => QVLocalization.stringForKey(Texts.GetQuestion(CompletedSteps));

    /// <summary>
    /// The number of steps that the player can take now: one for each culture point, but no more than are left.
    /// </summary>
    static int PossibleSteps => Math.Min(World.culturePointsAvailable(), World.culturePointsUntilIndependence());

    static bool CanTakeStep => PossibleSteps > 0;

    static bool IsTooSoonForStep =>
        World.difficulty == QVGameDifficulty.Expert && World.increments - World.lastIndependenceIncrement < ExpertStepInterval;

    /// <summary>Whether the player has to take the steps one by one, instead of several at once.</summary>
    static bool AreStepsSingle => !AppDelegate.hasCompletedTutorial()
        || World.difficulty == QVGameDifficulty.Expert
        || World.planetName == "Lethe"
        || World.IsInBundle(QVWorldBundle.Trappist)
        || World.IsInBundle(QVWorldBundle.HistoricalEarths);

    /// <summary>
    /// Keeps the number of culture points up to date while the section exists. The number changes with the population.
    /// </summary>
    public IEnumerator UpdatePointsWhileOpen(Node section)
    {
        var shownPoints = World.culturePointsAvailable();
        ShowPoints(shownPoints, section);
        while (section.Exists())
        {
            var points = World.culturePointsAvailable();
            if (points != shownPoints)
            {
                var isPulsingOutdated = shownPoints == 0 || points == 0; // frames pulse only while there are points to spend
                shownPoints = points;
                if (isPulsingOutdated)
                    Refresh();
                else
                    ShowPoints(points, section);
            }
            yield return null;
        }
    }

    /// <summary>Asks the player whether to take the next steps, or tells them why they can't.</summary>
    public void OfferSteps()
    {
        if (!World.CheckCanAct()) return;

        if (!CanTakeStep)
        {
            ShowNextStep();
            return;
        }
        if (IsTooSoonForStep)
        {
            var text = QVLocalization.stringForKey("Too soon for the next step");
            Notice.ShowMessage(World.VictoryRoad(), text, CultureIcon, isTinted: true);
            return;
        }

        var isLastStep = World.culturePointsUntilIndependence() == 1;
        if (isLastStep && Texts.Last != null)
            ConfirmLastSteps(1);
        else
            AskForSteps(AreStepsSingle ? 1 : PossibleSteps);
    }

    /// <summary>
    /// Takes a number of steps toward victory, or as many as are still possible, because the world goes on while the player is
    /// being asked. Each step costs one culture point.
    /// </summary>
    public void TakeSteps(int requestedSteps)
    {
        var steps = 0; // not known before the delivery
        var offer = new Offer
        {
            CheckAvailability = () => CanTakeStep,
            Deliver = () =>
            {
                steps = Math.Min(requestedSteps, PossibleSteps);
                for (var i = 0; i < steps; i++)
                    World.changeCultureIndependence(IndependencePerStep);
            },
            OnDelivered = () => OnStepsTaken(steps),
        };
        offer.AcceptFor(World);
    }

    protected override void OnOpen()
    {
        ShowClosePanelTutorial(); // in case the game was closed before the player saw it
        var road = scroll.Content!.Find(RoadName)!.frame();
        AppDelegate.showTutorialStep(TutorialStep.CultureSection, "Culture",
            ["Tutorial: how points are earned", "Tutorial: what a point does"],
            road with { Y = road.Y - Top }, completionBlock: null, FramePosition.BottomRight);
    }

    void AddRoad(Node content)
    {
        const float Left = PortraitMargin + PortraitSize + 10;
        var width = Width - 2 * Left;
        var frame = new Rect(Left, SectionGap, width, RoadHeight - 2 * SectionGap);
        var isCompleted = World.culturePointsUntilIndependence() <= 0;
        var section = AddSection(RoadName, frame, content, isPulsing: CanTakeStep, isCompleted ? null : OfferSteps);

        const float Margin = 10, StepsMargin = 4;
        var lines = new LineStack(Margin, top: 7, width - 2 * Margin);
        var title = $"{World.VictoryTerm().InCapitals()}  {Numbers.FormatPercent(World.independence * 100)}";
        AddText("1", lines.AddLine(height: 22), title, 17, Alignment.MiddleCenter, section).Color = Color.White;
        var steps = lines.AddLine(height: 18, gap: 5);
        AddSteps(steps with { X = steps.X + StepsMargin, Width = steps.Width - 2 * StepsMargin }, section);
        AddText(PointsLabelName, lines.AddLine(height: 17, gap: 5), "", 13, Alignment.MiddleCenter, section);
        AddText(NextPointLabelName, lines.AddLine(height: 14), "", 11, Alignment.MiddleCenter, section);
        StartCoroutine(UpdatePointsWhileOpen(section));
    }

    /// <summary>
    /// Shows the steps in a row that ends with a flag. Completed steps are lit, and the next one pulses if it can be taken.
    /// </summary>
    void AddSteps(Rect frame, Node section)
    {
        const float FlagRoom = 22, FlagGap = 4;
        var completedSteps = CompletedSteps;
        var stepWidth = (frame.Width - FlagRoom) / RoadSteps;

        for (var i = 0; i < RoadSteps; i++)
        {
            var stepFrame = frame with { X = frame.X + i * stepWidth, Width = stepWidth };
            if (i < completedSteps)
                AddCompletedStep(stepFrame, section);
            else if (i == completedSteps)
                AddNextStep(stepFrame, section);
            else
                AddRoadImage("Road_Step", stepFrame, 0.25f, section);
        }

        var flagFrame = frame with { X = frame.X + frame.Width - FlagRoom + FlagGap, Width = FlagRoom - FlagGap };
        AddRoadImage("Icon_Flag", flagFrame, completedSteps == RoadSteps ? 1 : 0.6f, section);
    }

    static void AddCompletedStep(Rect frame, Node section)
    {
        AddRoadImage("Road_Step", frame, 1, section);
        AddRoadImage("Road_Step_Done", frame, 1, section);
    }

    void AddNextStep(Rect frame, Node section)
    {
        AddRoadImage("Road_Step", frame, 0.6f, section);
        if (!CanTakeStep) return;

        var light = AddRoadImage("Road_Step_Done", frame, 1, section);
        StartCoroutine(UIKit.animateAlphaBackAndForth(light.Node, 0.8f));
    }

    static Image AddRoadImage(string sprite, Rect frame, float opacity, Node section)
    {
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, section);
        image.Sprite = Assets.Get<Sprite>(sprite);
        image.Color = QVConstants.QVColorBlueGlow.WithAlpha(opacity);
        image.IsHitTestVisible = false;
        return image;
    }

    static void ShowPoints(int points, Node section)
    {
        section.Find(PointsLabelName)!.Get<Label>()!.Text = points == 1
            ? QVLocalization.stringForKey("1 CULTURE POINT AVAILABLE")
            : QVLocalization.stringForKey("%d CULTURE POINTS AVAILABLE", Numbers.Format(points));
        section.Find(NextPointLabelName)!.Get<Label>()!.Text = DescribeNextPoint();
    }

    /// <summary>
    /// Lets players read about the next step before they have a culture point for it. The button for taking the step is disabled.
    /// </summary>
    static void ShowNextStep() => new Notice(QVLocalization.stringForKey(World.VictoryRoad()), DescribeSteps(1))
    {
        Icon = World.factionIcon(),
        Yes = new(QVLocalization.stringForKey(Texts.Step), IsPossible: false),
        No = new(QVLocalization.stringForKey("Cancel")),
    }.Show();

    /// <summary>Returns the question before the next step, and the price of a number of steps.</summary>
    static string DescribeSteps(int steps) => $"{NextQuestion}\n\n{DescribePrice(steps)}";

    /// <summary>Asks the player whether to take the next step or, with a slider, how many steps to take.</summary>
    /// <param name="maxSteps">The maximum number of steps. The slider is only shown if it is more than 1.</param>
    void AskForSteps(int maxSteps)
    {
        var popup = new Node("IndependencePopup").Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(World.VictoryRoad()));
        popup.setSummary(DescribeSteps(1));
        popup.setImage(Assets.Get<Sprite>(World.factionIcon()));

        popup.setYesTitle(QVLocalization.stringForKey(Texts.Step));
        popup.setYesBlock(TakeSingleStep);
        popup.yesButton.InitForTutorial();
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));

        if (maxSteps > 1)
            AddStepSlider(popup, maxSteps);
        popup.show();
    }

    /// <summary>Adds a slider for the number of steps, between the text and the buttons of a popup.</summary>
    void AddStepSlider(QVPermissionPopup popup, int maxSteps)
    {
        const float SliderHeight = 24, TextGap = 4, ButtonGap = 6;
        popup.Body.setHeight(popup.Body.height() - SliderHeight - TextGap);

        var slider = GlassTheme.AddSlider(popup.popupView);
        var top = popup.yesButton.Node.top() + SliderHeight + ButtonGap; // y points up
        UIKit.setToRect(new(popup.Body.left(), top, popup.Body.width(), SliderHeight), slider.Node);
        slider.Max = maxSteps;
        slider.Min = 1;
        slider.WholeNumbers = true;

        slider.Changed += steps =>
        {
            const int PercentPerStep = 100 / RoadSteps;
            popup.setYesTitle(QVLocalization.stringForKey(Texts.Steps, Numbers.Format(steps * PercentPerStep)));
            popup.setSummary(DescribeSteps((int)steps));
        };

        popup.setYesBlock(() =>
        {
            var steps = (int)slider.Value;
            if (steps >= World.culturePointsUntilIndependence())
                ConfirmLastSteps(steps);
            else
                TakeSteps(steps);
        });
    }

    /// <summary>Asks the player to confirm the steps that complete the road to victory.</summary>
    void ConfirmLastSteps(int steps)
    {
        var question = Texts.Last!;
        var namesWorld = LanguageTables.GetEnglishOrThrow(question).Contains("%@");
        new Notice(World.VictoryTerm(), QVLocalization.stringForKey(question, namesWorld ? [World.WorldNameInSentence()] : []))
        {
            Icon = World.factionIcon(),
            HasFlare = true,
            Yes = new(World.VictoryRequirement(), () => TakeSteps(steps)),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();
    }

    /// <summary>
    /// Takes a single step. On Lethe, the last step of the investigation also reveals the fate of the colony. On historical
    /// Earths, the last step has to be confirmed a second time.
    /// </summary>
    void TakeSingleStep()
    {
        const double Breakthrough = QVConstants.QVLetheInvestigationBreakthroughThreshold;
        const double BeforeLastStep = 0.94; // slightly less than 95%, because steps add up with rounding errors
        if (!World.CheckCanAct() || !CanTakeStep) return;

        var isBreakthrough = World.independence <= Breakthrough && World.independence + IndependencePerStep > Breakthrough;
        if (isBreakthrough && World.planetName == "Lethe")
            RevealFateOfLethe();

        if (World.independence > BeforeLastStep && World.IsInBundle(QVWorldBundle.HistoricalEarths))
            ConfirmEndOfSimulation();
        else
            TakeSteps(1);
    }

    static void RevealFateOfLethe()
    {
        var title = QVLocalization.stringForKey("The Fate of Lethe");
        new Notice(title, QVLocalization.stringForKey("The fate of Lethe, told"))
        {
            Icon = World.factionIcon(),
            Size = new(600, 250),
            IsMessage = true,
        }.Show();
    }

    void ConfirmEndOfSimulation()
    {
        var lesson = QVLocalization.stringForKey(World.LessonOfSimulation());
        var text = QVLocalization.stringForKey("Zevize: the last point", lesson);
        new Notice(QVLocalization.stringForKey("Are You Sure?"), text)
        {
            Icon = "Icon_Zevize",
            IsTinted = true,
            Size = new(600, 275),
            Yes = new(QVLocalization.stringForKey("Confirm"), () => TakeSteps(1)),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();
    }

    void OnStepsTaken(int steps)
    {
        AppDelegate.AdjustTrackCustomEvent("planet.progress", new() { ["action"] = "planet_level_up" },
            new("soft", "cp", -steps, "item", "victory", steps));
        Refresh();
        ShowClosePanelTutorial();
        var isRoadCompleted = World.independence > 0.99;
        if (isRoadCompleted && !World.hasBeenVictorious && !World.IsVictoryPending())
            ShowMissingRequirements();
    }

    /// <summary>Tells the player that the road is complete, and what else their faction requires for victory.</summary>
    static void ShowMissingRequirements()
    {
        var title = $"{World.VictoryTerm()}  {Numbers.FormatPercent(World.independence * 100)}";
        new Notice(title, World.FactionGoal())
        {
            Icon = World.factionCharacter(),
            IsMessage = true,
        }.Show();
    }

    void ShowClosePanelTutorial() => AppDelegate.showTutorialStep(TutorialStep.ExitCultureSection, "Culture",
        ["Tutorial: the end of the road", "Tutorial: how to grow", "Tutorial: much to do"],
        Hub.cornerButton.frame(), completionBlock: null, FramePosition.BottomRight);
}
