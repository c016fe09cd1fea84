namespace Verdanova.Game;

// The list of labs, in the lower right corner. The player can hire another lab, and hurry or cancel the projects.
sealed partial class ResearchPanel
{
    const string LabsName = "423", ScienceIcon = "Icon_Science";

    const int VideosPerDay = 5;

    // The time by which a video shortens the research, in minutes. The first video of the day is worth more.
    const int FirstVideoMinutes = 15, VideoMinutes = 10;

    /// <summary>The view with the list of labs, or null while the panel is closed.</summary>
    Node? labs;

    /// <summary>Whether the player can hire another lab, and there is something that it could research.</summary>
    internal static bool CanHireLab => World.research.UnpurchasedLabs() > 0 && World.HasMoreToResearch;

    /// <summary>Slides the list of labs off the screen.</summary>
    public void HideLabs()
    {
        const float Duration = 0.25f;
        UIKit.Dismiss(ref labs, Duration, UIKit.animateTop(-Height, Duration, labs));
    }

    /// <summary>Offers to hire another lab for a limited time, without choosing a project for it.</summary>
    public void OfferLab() => new Offer("Hire Extra Lab", ScienceIcon)
    {
        Question = new("Hire a lab?", Price.Placeholder, QVResearch.FormatLabTime),
        Refusal = "No points for a lab",
        Yes = "Ok",
        CanDeclineInTutorial = true,
        IsDismissable = false,
        Price = () => new(Points: QVResearch.LabPrice),
        CheckAvailability = static () => CanHireLab,
        Deliver = World.research.AddSlot,
        OnDelivered = Refresh,
    }.ShowTo(World);

    /// <summary>Offers to finish a project at once.</summary>
    public void Hurry(ResearchProject project) => ShowOffer(project, new("Hurry Research")
    {
        Question = new("Hurry this research?", QVFacility.LocalizedName(project.type))
        {
            IfFree = "Hurry this research for free?",
        },
        Refusal = "No points to hurry this research",
        Price = () => new(Points: project.HurryCost()),
        Deliver = project.FinishResearch,
        TrackedAction = new("hurry_research", project.type),
    });

    /// <summary>Asks the player whether to cancel a project.</summary>
    public void Cancel(ResearchProject project) => ShowOffer(project, new("Cancel Research")
    {
        Question = new("Cancel this research?", QVFacility.LocalizedName(project.type)),
        No = "Nevermind",
        Deliver = project.cancelResearch,
    });

    /// <summary>Offers a video that shortens the research if the player watches it to the end.</summary>
    public void OfferVideo(ResearchProject project, RKCountdownLabel countdown, RKCountdownProgressBar progressBar)
    {
        var videos = Data.Instanc;
        if (!World.CheckCanAct() || !videos.Exists()) return;

        videos.DataFetch();
        var videosWatched = videos.researchVideoRewardSecond; // today's count, despite its name
        var videosLeft = VideosPerDay - videosWatched;

        if (videos.IntervalDuration > 0)
        {
            var text = QVLocalization.stringForKey("When the next video is ready", Numbers.Format(videos.IntervalDuration));
            Notice.ShowMessage("Cooling", text, ScienceIcon, isTinted: true);
            return;
        }
        if (videosLeft <= 0)
        {
            ShowNoMoreVideos();
            return;
        }

        var minutes = videosWatched == 0 ? FirstVideoMinutes : VideoMinutes;
        ShowOffer(project, new("Hurry Research")
        {
            Question = new("Watch a video for this research?", Numbers.Format(minutes), Numbers.Format(videosLeft)),
            OnDelivered = () =>
            {
                // Stored until the player has watched the video to the end.
                videos.project = project;
                videos.countdown = countdown;
                videos.progressBar = progressBar;
                videos.reduceSeconds = minutes * 60;

                videos.researchVideoRewardSecond++;
                videos.DataStorage();
                PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.research, "StudyLightAdvertising ");
            },
        });
    }

    static void ShowNoMoreVideos() =>
        new Notice(QVLocalization.stringForKey("Hurry Research"), QVLocalization.stringForKey("No more videos today"))
        {
            Icon = ScienceIcon,
            IsTinted = true,
            Yes = new(QVLocalization.stringForKey("Up to 5 / day (video)"), IsPossible: false),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();

    /// <summary>Shows an offer about a project. The offer closes if the project ends in the meantime.</summary>
    static void ShowOffer(ResearchProject project, Offer offer)
    {
        var projectOffer = offer with
        {
            Icon = ScienceIcon,
            CanDeclineInTutorial = true,
            IsStillRelevant = () => World.research.projects.Contains(project),
        };
        projectOffer.ShowTo(World);
    }

    /// <summary>Replaces the list of labs with a current one, which slides in from below.</summary>
    void ShowLabs()
    {
        HideLabs();
        var table = new Node("ResearchProgressTable").Add<ResearchProgressTableViewController>();
        table.panel = this;
        table.SetupTableView(Width / 2, Top, Width / 2, 0);
        labs = table.tableView.Node;
        labs.Name = LabsName;
        labs.setHeight(MathF.Min(Height - Top, table.TotalHeight()));
        labs.setBottom(-Height);
        StartCoroutine(UIKit.animateInFromBottom(0.5f, labs));

        if (World.research.projects.Count > 0)
            ShowCultureTutorial();
    }

    /// <summary>Tells the player about their first culture point after the first research has begun.</summary>
    void ShowCultureTutorial() => AppDelegate.showTutorialStep(TutorialStep.ResearchBegun, "Research Begun",
        ["Tutorial: the first culture point"],
        Hub.cultureButton.frame(), completionBlock: null, FramePosition.BottomRight);
}
