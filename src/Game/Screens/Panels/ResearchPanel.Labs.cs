namespace Verdanova.Game;

// The list of labs, in the lower right corner. The player can hire another lab, and hurry or cancel the projects.
sealed partial class ResearchPanel
{
    const string ScienceIcon = "Icon_Science";
    const int VideosADay = 5;

    Node? labs;

    void ShowLabs()
    {
        HideLabs();
        var table = new Node("ResearchProgressTable").Add<ResearchProgressTableViewController>();
        table.panel = this;
        table.SetupTableView(Width / 2, Top, Width / 2, 0);
        labs = table.tableView.Node;
        labs.Name = "423";
        labs.setHeight(MathF.Min(Height - Top, table.TotalHeight()));
        labs.setBottom(-Height);
        StartCoroutine(UIKit.animateInFromBottom(0.5f, labs));
        if (World.research.projects.Count == 0) return;
        AppDelegate.showTutorialStep(TutorialStep.ResearchBegun, "Research Begun",
            ["Tutorial: the first culture point"],
            Hub.hexField!.Find("rightButton")!.frame(), null, FramePosition.BottomRight);
    }

    public void HideLabs() => UIKit.Dismiss(ref labs, 0.25f, UIKit.animateTop(-Height, 0.25f, labs));

    /// <summary>Offers to hire another lab for a limited time, without choosing a project for it.</summary>
    public void OfferLab() => new Offer("Hire Extra Lab", ScienceIcon)
    {
        Question = new("Hire a lab?", Price.Placeholder, QVResearch.FormatLabTime),
        Refusal = "No points for a lab",
        Yes = "Ok",
        CanDeclineInTutorial = true,
        IsDismissable = false,
        Price = () => new(Points: QVResearch.LabPrice),
        CheckAvailability = () => World.research.UnpurchasedLabs() > 0,
        Deliver = World.research.AddSlot,
        Then = Refresh,
    }.ShowTo(World);

    public void Hurry(ResearchProject project) => WithChecks(project, new("Hurry Research")
    {
        Question = new("Hurry this research?", QVFacility.LocalizedName(project.type)) { IfFree = "Hurry this research for free?" },
        Refusal = "No points to hurry this research",
        Price = () => new(Points: project.HurryCost()),
        Deliver = project.FinishResearch,
        TrackedAction = new("hurry_research", project.type),
    }).ShowTo(World);

    public void Cancel(ResearchProject project) => WithChecks(project, new("Cancel Research")
    {
        Question = new("Cancel this research?", QVFacility.LocalizedName(project.type)),
        No = "Nevermind",
        Deliver = project.cancelResearch,
    }).ShowTo(World);

    /// <summary>Offers a video that shortens the research if the player watches it to the end.</summary>
    public void OfferVideo(ResearchProject project, RKCountdownLabel countdown, RKCountdownProgressBar progressBar)
    {
        if (!World.CheckCanAct() || Data.Instanc is not { IsDestroyed: false } videos) return;
        videos.DataFetch();
        if (videos.IntervalDuration > 0)
        {
            Notice.ShowMessage("Cooling", QVLocalization.stringForKey("When the next video is ready", Numbers.Format(videos.IntervalDuration)),
                ScienceIcon, isTinted: true);
            return;
        }
        var left = VideosADay - videos.researchVideoRewardSecond;
        if (left <= 0)
        {
            new Notice(QVLocalization.stringForKey("Hurry Research"),
                QVLocalization.stringForKey("No more videos today"))
            {
                Icon = ScienceIcon,
                IsTinted = true,
                Yes = new(QVLocalization.stringForKey("Up to 5 / day (video)"), IsPossible: false),
                No = new(QVLocalization.stringForKey("Cancel")),
            }.Show();
            return;
        }
        var minutes = left == VideosADay ? 15 : 10;
        WithChecks(project, new("Hurry Research")
        {
            Question = new("Watch a video for this research?", Numbers.Format(minutes), Numbers.Format(left)),
            Then = () =>
            {
                (videos.project, videos.countdown, videos.progressBar) = (project, countdown, progressBar);
                videos.reduceSeconds = minutes * 60;
                videos.researchVideoRewardSecond++;
                videos.DataStorage();
                PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.research, "StudyLightAdvertising ");
            },
        }).ShowTo(World);
    }

    static Offer WithChecks(ResearchProject project, Offer offer) =>
        offer with { Icon = ScienceIcon, CanDeclineInTutorial = true, IsStillRelevant = () => World.research.projects.Contains(project) };
}
