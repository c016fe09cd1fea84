namespace Verdanova.Game;

// The panel of all that can be researched.
public sealed partial class GameViewController
{
    const string ResearchPanel = "5225";

    public void activateResearchList()
    {
        QVCurrentGame!.research.CullSlots();
        OpenPanel(slot: 0, 0.5f, MakeResearchPanel, ResearchPanelReady);
    }

    public void deactivateResearchList()
    {
        ClosePanel(ResearchPanel);
        deactivateResearchProgressView();
    }

    Node MakeResearchPanel()
    {
        var list = AddPanelList<ResearchListTableViewController>("ResearchTable", ResearchPanel);
        list.Get<ScrollView>()!.Vertical = AppDelegate.hasCompletedTutorial();
        ShowWorld(1.5f, 1);
        activateResearchProgressView();
        return list;
    }

    void ResearchPanelReady()
    {
        var list = Scenes.First<ResearchListTableViewController>()!;
        AppDelegate.showTutorialStep(TutorialStep.ResearchSection, "Research",
        [
            "Our scientists can find out how to build all of this. What they know already shines.",
            "Each project takes a lab, some credits and some time. Let's give them their first task!",
        ], list.FrameOf(new(0, 1)), null, FramePosition.BottomRight);
    }

    void ResearchRowTapped(HXIndexPath indexPath)
    {
        if (indexPath.row > 0) OfferResearch(ResearchListTableViewController.SubjectAt(indexPath));
    }

    void OfferResearch(ResearchSubject subject)
    {
        if (IsPaused()) return;
        if (subject.IsUnderWay) Tell("Labs Already Engaged", QVLocalization.stringForKey(
            "You're already researching %@.\n\nTo finish the research faster, tap \"Hurry\" on the research progress box.", subject.Name), subject.Icon);
        else if (subject.IsKnown) Tell("Research Complete", subject.Use, subject.Icon);
        else
        {
            var answer = WayTo(subject);
            new Notice(QVLocalization.stringForKey("Research %@", subject.Name), subject.Description)
            {
                Icon = subject.Icon,
                IsTinted = true,
                Yes = answer,
                No = new(QVLocalization.stringForKey("Cancel")),
                IsFreeInTutorial = !answer.IsPossible || AppDelegate.tutorialCurrentStep() != TutorialStep.ResearchBegun,
            }.Show();
        }
    }

    /// <summary>How the player gets to know it, or what is in the way.</summary>
    Answer WayTo(ResearchSubject subject)
    {
        var research = QVCurrentGame!.research;
        if (!subject.IsOpen) return No("Requires %@", subject.Previous!.Name);
        if (subject.Price > QVCurrentGame.money)
            return AppDelegate.HasStore
                ? new(QVLocalization.stringForKey("Not Enough Credits"), static () => AppDelegate.showStore(StorePage.Credits))
                : No("Not Enough Credits");
        if (research.AvailableLabs() > 0) return Go(QVLocalization.stringForKey("Research"));
        if (research.UnpurchasedLabs() == 0) return No("Labs Already Engaged");
        return Go(QVLocalization.stringForKey("Hire Extra Lab (%@, %@ OP)", QVResearch.ShownLabTime, Numbers.Shown(QVResearch.LabPrice)), QVResearch.LabPrice);

        Answer Go(string title, int? labPrice = null) =>
            new(title, () => Begin(subject, title, labPrice), IsPossible: QVCurrentGame.Has(new(subject.Price, labPrice)));

        static Answer No(string reason, params string[] names) => new(QVLocalization.stringForKey(reason, names), IsPossible: false);
    }

    /// <param name="way">What the player has chosen, as it was called.</param>
    void Begin(ResearchSubject subject, string way, int? labPrice) => new Offer
    {
        Price = () => new(subject.Price, labPrice),
        IsThere = () =>
        {
            if (subject is { IsOpen: true, IsUnderWay: false } && WayTo(subject) is { IsPossible: true } now && now.Title == way) return true;
            OfferResearch(subject); // says what has come in the way
            return false;
        },
        Deliver = () =>
        {
            if (labPrice != null) QVCurrentGame!.research.AddSlot();
            subject.Begin();
        },
        Deed = subject.Deed,
    }.SellTo(QVCurrentGame!);
}
