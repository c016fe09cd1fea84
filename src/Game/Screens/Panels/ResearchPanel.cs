namespace Verdanova.Game;

/// <summary>The research panel: a list of everything that can be researched, and a list of the labs.</summary>
sealed partial class ResearchPanel : HubPanel
{
    const string ListName = "5225";

    ResearchListTableViewController list = null!;

    protected override Node CreateView()
    {
        World.research.CullSlots();
        list = AddList<ResearchListTableViewController>("ResearchTable", ListName);
        list.tableView.Node.Get<ScrollView>()!.ScrollsVertically = AppDelegate.hasCompletedTutorial();
        MoveGlobe(GlobePlace.AtEdge.X);
        ShowLabs();
        return list.tableView.Node;
    }

    protected override void OnOpen()
    {
        var table = list.tableView;
        var suggestedRow = FindSuggestedRow();
        if (!AppDelegate.hasCompletedTutorial())
            table.ScrollIntoView(list.GetRowInTableViewForIndexPath(table, suggestedRow));

        AppDelegate.showTutorialStep(TutorialStep.ResearchSection, "Research",
            ["Tutorial: what can be researched", "Tutorial: the first project"],
            list.GetScrolledFrame(suggestedRow), completionBlock: null, FramePosition.BottomRight);
    }

    protected override void OnRefresh()
    {
        ShowLabs();
        list.tableView.Reload();
    }

    protected override void OnClose() => HideLabs();

    protected override void OnRowTapped(HXIndexPath path) => OfferResearch(ResearchListTableViewController.SubjectAt(path));

    /// <summary>
    /// Returns the row that the tutorial suggests: the first technology that the player can afford and that brings the
    /// temperature closer to the ideal, or else the first row.
    /// </summary>
    static HXIndexPath FindSuggestedRow()
    {
        const int Temperature = 0;
        var isTooCold = World.heat() < QVConstants.IdealHeat;
        for (var row = 1; row <= QVFacility.TypesInZone; row++)
        {
            var path = new HXIndexPath(Temperature, row);
            var subject = ResearchListTableViewController.SubjectAt(path);
            var isWarming = row > QVFacility.TypesInZone / 2; // the first half of the technologies cools the world
            if (isWarming == isTooCold && subject.IsAvailable && subject.Price <= World.money)
                return path;
        }
        return new(Temperature, 1);
    }

    /// <summary>Offers to research a subject, or tells the player that its research has already begun.</summary>
    static void OfferResearch(ResearchSubject subject)
    {
        if (!World.CheckCanAct()) return;

        if (subject.IsUnderWay)
        {
            var text = QVLocalization.stringForKey("Already being researched", subject.Name);
            Notice.ShowMessage("Labs Already Engaged", text, subject.Icon, isTinted: true);
            return;
        }
        if (subject.IsKnown)
        {
            Notice.ShowMessage("Research Complete", subject.UsageHint, subject.Icon, isTinted: true);
            return;
        }

        new Notice(QVLocalization.stringForKey("Research %@", subject.Name), subject.Description)
        {
            Icon = subject.Icon,
            IsTinted = true,
            Yes = CreateAnswer(subject),
            No = new(QVLocalization.stringForKey("Cancel")),
            CanDeclineInTutorial = AppDelegate.tutorialCurrentStep() != TutorialStep.ResearchBegun,
        }.Show();
    }

    /// <summary>Returns the answer that starts the research. If that isn't possible, returns an answer that says why.</summary>
    static Answer CreateAnswer(ResearchSubject subject)
    {
        var research = World.research;
        if (!subject.IsAvailable)
            return CreateDisabledAnswer("Requires %@", subject.Prerequisite!.Name);
        if (subject.Price > World.money)
            return new(QVLocalization.stringForKey("Not Enough Credits"), static () => AppDelegate.showStore(StorePage.Credits));
        if (research.AvailableLabs() > 0)
            return CreateStartAnswer(subject, QVLocalization.stringForKey("Start Research"), labPrice: null);
        if (research.UnpurchasedLabs() == 0)
            return CreateDisabledAnswer("Labs Already Engaged");

        var labPrice = Numbers.Format(QVResearch.LabPrice);
        var title = QVLocalization.stringForKey("Hire Extra Lab (%@, %@ OP)", QVResearch.FormatLabTime, labPrice);
        return CreateStartAnswer(subject, title, QVResearch.LabPrice);
    }

    static Answer CreateDisabledAnswer(string reason, params string[] names) =>
        new(QVLocalization.stringForKey(reason, names), IsPossible: false);

    /// <param name="labPrice">The price of the lab to hire for the research, or null if a lab is free.</param>
    static Answer CreateStartAnswer(ResearchSubject subject, string title, int? labPrice)
    {
        var canAfford = World.CanAfford(new(subject.Price, labPrice));
        return new(title, () => Begin(subject, title, labPrice), canAfford);
    }

    /// <summary>Pays for the research and starts it, if the answer that the player has chosen is still available.</summary>
    static void Begin(ResearchSubject subject, string chosenAnswer, int? labPrice) => new Offer
    {
        Price = () => new(subject.Price, labPrice),
        CheckAvailability = () =>
        {
            if (IsAnswerAvailable(subject, chosenAnswer)) return true;

            OfferResearch(subject); // shows what is possible now
            return false;
        },
        Deliver = () =>
        {
            if (labPrice != null)
                World.research.AddSlot();
            subject.Begin();
        },
        TrackedAction = subject.TrackedAction,
    }.AcceptFor(World);

    static bool IsAnswerAvailable(ResearchSubject subject, string title)
    {
        if (!subject.IsAvailable || subject.IsUnderWay) return false;

        var answer = CreateAnswer(subject);
        return answer.IsPossible && answer.Title == title;
    }
}
