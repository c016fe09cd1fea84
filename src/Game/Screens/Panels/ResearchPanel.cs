namespace Verdanova.Game;

/// <summary>The research panel: a list of everything that can be researched, and a list of the labs.</summary>
sealed partial class ResearchPanel : HubPanel
{
    ResearchListTableViewController list = null!;

    protected override Node Make()
    {
        World.research.CullSlots();
        list = AddList<ResearchListTableViewController>("ResearchTable", "5225");
        list.tableView.Node.Get<ScrollView>()!.ScrollsVertically = AppDelegate.hasCompletedTutorial();
        ShowWorld(GlobePlace.AtEdge.X);
        ShowLabs();
        return list.tableView.Node;
    }

    protected override void OnOpen()
    {
        var (project, table) = (FirstProject(), list.tableView);
        if (!AppDelegate.hasCompletedTutorial()) table.ScrollIntoView(list.GetRowInTableViewForIndexPath(table, project));
        var frame = list.FrameOf(project);
        AppDelegate.showTutorialStep(TutorialStep.ResearchSection, "Research", ["Tutorial: what can be researched", "Tutorial: the first project"],
            frame with { Y = frame.Y + table.Offset }, null, FramePosition.BottomRight);
    }

    /// <summary>
    /// Returns the row that the tutorial suggests: the first technology that the player can afford and that brings the
    /// temperature closer to the ideal, or else the first row.
    /// </summary>
    static HXIndexPath FirstProject()
    {
        var isCold = World.heat() < QVConstants.IdealHeat;
        var rows = Enumerable.Range(1, QVFacility.TypesInZone).Select(static row => new HXIndexPath(0, row));
        return rows.FirstOrDefault(path => isCold == path.row > QVFacility.TypesInZone / 2
            && ResearchListTableViewController.SubjectAt(path) is { IsOpen: true } subject && subject.Price <= World.money, new(0, 1));
    }

    protected override void OnRefresh()
    {
        ShowLabs();
        list.tableView.Reload();
    }

    protected override void OnClose() => HideLabs();

    protected override void OnChoice(HXIndexPath path) => OfferResearch(ResearchListTableViewController.SubjectAt(path));

    static void OfferResearch(ResearchSubject subject)
    {
        if (!World.CheckCanAct()) return;
        if (subject.IsUnderWay) Notice.ShowMessage("Labs Already Engaged", QVLocalization.stringForKey(
            "Already being researched", subject.Name), subject.Icon, isTinted: true);
        else if (subject.IsKnown) Notice.ShowMessage("Research Complete", subject.UsageHint, subject.Icon, isTinted: true);
        else
        {
            var answer = GetResearchAction(subject);
            new Notice(QVLocalization.stringForKey("Research %@", subject.Name), subject.Description)
            {
                Icon = subject.Icon,
                IsTinted = true,
                Yes = answer,
                No = new(QVLocalization.stringForKey("Cancel")),
                CanDeclineInTutorial = AppDelegate.tutorialCurrentStep() != TutorialStep.ResearchBegun,
            }.Show();
        }
    }

    /// <summary>Returns the answer that starts the research. If that isn't possible, returns an answer that says why.</summary>
    static Answer GetResearchAction(ResearchSubject subject)
    {
        var research = World.research;
        if (!subject.IsOpen) return No("Requires %@", subject.Previous!.Name);
        if (subject.Price > World.money)
            return new(QVLocalization.stringForKey("Not Enough Credits"), static () => AppDelegate.showStore(StorePage.Credits));
        if (research.AvailableLabs() > 0) return Go(QVLocalization.stringForKey("Research"));
        if (research.UnpurchasedLabs() == 0) return No("Labs Already Engaged");
        return Go(QVLocalization.stringForKey("Hire Extra Lab (%@, %@ OP)", QVResearch.FormatLabTime, Numbers.Format(QVResearch.LabPrice)), QVResearch.LabPrice);

        Answer Go(string title, int? labPrice = null) =>
            new(title, () => Begin(subject, title, labPrice), IsPossible: World.Has(new(subject.Price, labPrice)));

        static Answer No(string reason, params string[] names) => new(QVLocalization.stringForKey(reason, names), IsPossible: false);
    }

    /// <param name="way">The title of the answer that the player has chosen. Nothing starts unless it is still available.</param>
    static void Begin(ResearchSubject subject, string way, int? labPrice) => new Offer
    {
        Price = () => new(subject.Price, labPrice),
        CheckAvailability = () =>
        {
            if (subject is { IsOpen: true, IsUnderWay: false } && GetResearchAction(subject) is { IsPossible: true } now && now.Title == way) return true;
            OfferResearch(subject); // shows what is possible now
            return false;
        },
        Deliver = () =>
        {
            if (labPrice != null) World.research.AddSlot();
            subject.Begin();
        },
        TrackedAction = subject.Deed,
    }.SellTo(World);
}
