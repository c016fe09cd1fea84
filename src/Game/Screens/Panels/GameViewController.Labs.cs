namespace Verdanova.Game;

// The labs at work, below the list of research, and what the player can do to each.
public sealed partial class GameViewController
{
    const string LabsPanel = "423", ScienceIcon = "Icon_Science";
    const int VideosADay = 5;

    /// <summary>Anew, if there is something to show.</summary>
    public void activateResearchProgressView()
    {
        deactivateResearchProgressView();
        var research = QVCurrentGame!.research;
        if (mainCanvas!.Node.Find(ResearchPanel) == null || research.projects.Count + research.purchasedSlotThresholds.Count == 0) return;

        var labs = new Node("ResearchProgressTable").Add<ResearchProgressTableViewController>();
        labs.hub = this;
        labs.SetupTableView(Width / 2, bottomOfHexButtons, Width / 2, 0);
        var view = labs.tableView.Node;
        view.Name = LabsPanel;
        view.setHeight(MathF.Min(Height + bottomOfHexButtons, labs.TotalHeight()));
        view.setBottom(-Height);
        StartRoutine(UIKit.animateInFromBottom(0.5f, view));
        AppDelegate.showTutorialStep(TutorialStep.ResearchBegun, "Research Begun",
            ["Commander, you just got 1 civilization point. Let's go to the civilization interface."],
            hexField!.Find("rightButton")!.frame(), null, FramePosition.BottomRight);
    }

    public void deactivateResearchProgressView() => LowerPanel(LabsPanel, 0.25f);

    /// <summary>A lab for a while, whatever it will be used for.</summary>
    public void OfferLab()
    {
        var price = QVResearch.LabPrice;
        if (QVArchiver.LoadAll().op < price)
            AppDelegate.RefuseForPoints("Adding an extra lab would cost %d %@, while you currently only have %d.", price, ScienceIcon);
        else
            new Notice(QVLocalization.stringForKey("Hire Extra Lab"), QVLocalization.stringForKey(
                "Adding an extra lab will cost %d %@, and will last for %@ (or until the last research is done). Until then you'll be able to research an additional technology simultaneously.\n\nAre you sure you want to hire them?",
                Numbers.Shown(price), QVConstants.PointsWord(price), QVResearch.ShownLabTime))
            {
                Icon = ScienceIcon,
                IsTinted = true,
                IsDismissable = false,
                IsFreeInTutorial = true,
                Yes = new(QVLocalization.stringForKey("Ok"), () =>
                {
                    if (QVCurrentGame!.research.HireLab()) activateResearchProgressView();
                }),
                No = new(QVLocalization.stringForKey("Cancel")),
            }.Show();
    }

    public void hurryResearchTapped(ResearchProject project)
    {
        if (IsPaused()) return;
        var cost = project.HurryCost();
        if (!project.canHurryResearch())
            AppDelegate.RefuseForPoints("Hurrying this research would cost %d %@, while you currently only have %d.", cost, ScienceIcon);
        else
            Ask("Hurry Research", QVLocalization.stringForKey(
                "Completing your research into %@ immediately will cost %d %@.\n\nAre you sure you want to continue?",
                QVFacility.LocalizedName(project.type), Numbers.Shown(cost), QVConstants.PointsWord(cost)), project, () =>
                {
                    AppDelegate.TrackDeed("hurry_research", project.type, EconomyChange.Points(-project.HurryCost()));
                    project.hurryResearch();
                });
    }

    public void cancelResearchTapped(ResearchProject project)
    {
        if (IsPaused()) return;
        Ask("Cancel Research", QVLocalization.stringForKey(
            "Are you sure you want to cancel your research into %@?\n\nWe will be able to recover some of the research costs, but the amount already spent will be lost.",
            QVFacility.LocalizedName(project.type)), project, project.cancelResearch, "Nevermind");
    }

    /// <summary>A video that is watched to its end takes time off the project.</summary>
    public void AdvertisementResearchTapped(ResearchProject project, RKCountdownLabel countdown, RKCountdownProgressBar progressBar)
    {
        if (IsPaused() || Data.Instanc is not { IsDestroyed: false } videos) return;
        videos.DataFetch();
        if (videos.IntervalDuration > 0)
        {
            Tell("Cooling", QVLocalization.stringForKey(
                "The time interval for each viewing is 3 minutes, and the remaining time is %@ minutes.", Numbers.Shown(videos.IntervalDuration)),
                ScienceIcon);
            return;
        }
        var left = VideosADay - videos.researchVideoRewardSecond;
        if (left <= 0)
        {
            new Notice(QVLocalization.stringForKey("Hurry Research"),
                QVLocalization.stringForKey("Today's acceleration times have been used up, please come back tomorrow!"))
            {
                Icon = ScienceIcon,
                IsTinted = true,
                Yes = new(QVLocalization.stringForKey("Up to 5 / day (video)"), IsPossible: false),
                No = new(QVLocalization.stringForKey("Cancel")),
            }.Show();
            return;
        }
        var minutes = left == VideosADay ? 15 : 10;
        Ask("Hurry Research", QVLocalization.stringForKey(
            "Reduce research and development time by %@ watching videos, which can be watched five %@ times today",
            Numbers.Shown(minutes), Numbers.Shown(left)), project, () =>
            {
                (videos.project, videos.countdown, videos.progressBar) = (project, countdown, progressBar);
                videos.reduceSeconds = minutes * 60;
                DailyCheck.signInReward = DailyCheck.signInAndDailyReward.research;
                videos.researchVideoRewardSecond++;
                videos.DataStorage();
                PluginZephra.ActiveRewardVideo();
                PluginZephra.Data_Event("StudyLightAdvertising ");
            });
    }

    /// <summary>The project may have come to its end, and the world to a stop, before the player answers.</summary>
    void Ask(string title, string text, ResearchProject project, Action confirmed, string no = "Cancel") =>
        Ask(title, text, ScienceIcon, () =>
        {
            if (!IsPaused() && QVCurrentGame!.research.projects.Contains(project)) confirmed();
        }, no);
}
