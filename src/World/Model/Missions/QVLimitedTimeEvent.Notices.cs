namespace Verdanova.World;

// What the one who presents the event has to say.
public sealed partial class QVLimitedTimeEvent
{
    const string Victory = "LTEVictoryPopup";

    /// <summary>Their texts come from outside: nothing in them is a mark.</summary>
    public static string Localize(string text) => Label.Escape(QVLocalization.stringForKey(text));

    /// <summary>Large, with a portrait. It isn't shown yet.</summary>
    /// <param name="portrait">The name of a picture.</param>
    /// <param name="title">In the player's language, as the text.</param>
    /// <param name="isAsked">The player has tapped for it.</param>
    public static Notice CreateHostPopup(string portrait, string title, string text, Answer yes, Answer? no = null, string name = "HostPopup",
        bool isDismissable = true, bool isAsked = false) => new(title, text)
        {
            Name = name,
            Size = new(QVConstants.ScreenWidth() * 0.9f, QVConstants.ScreenHeight() * 0.8f),
            Icon = portrait,
            Yes = yes,
            No = no,
            IsDismissable = isDismissable,
            Kind = isAsked ? null : NoticeKind.Unexpected,
            HasNoDefaultAnswer = no != null, // nobody goes to another world because he has pressed Enter for the news
        };

    /// <param name="text">The key of the configuration under which it stands.</param>
    public void Present(string text, Answer yes, Answer? no = null) => CreateHostPopup(Host(), Localize(title), Localize(Text(text)), yes, no, isAsked: true).Show();

    public void ShowMilestoneCompletionPopup(QVLimitedTimeEventMilestone milestone) => CreateHostPopup(
        Host(), QVLocalization.stringForKey("Milestone Completed"), Localize(milestone.completedDescription),
        new(QVLocalization.stringForKey("Ok"), () => UserInterface.Current.ShowMilestones(this, onlyIfOpen: true)),
        new(QVLocalization.stringForKey("Collect Reward"), () => UserInterface.Current.ShowMilestones(this, onlyIfOpen: false))).Show();

    /// <summary>All is won. There is nothing left to do on this world but to leave it.</summary>
    public void ShowVictoryPopup() => SayGoodbye(Victory, Localize(title), Localize(completedDescription));

    /// <summary>Time is up, and nothing is left to collect.</summary>
    public void ShowExitPopup() =>
        SayGoodbye("LTEExitPopup", QVLocalization.stringForKey("Limited Time Event Over"), QVLocalization.stringForKey("Event has ended, all collected"));

    void SayGoodbye(string name, string title, string text)
    {
        if (!Notice.Open.Any(notice => notice.Name is Victory or "LTEExitPopup"))
        {
            var leave = new Answer(QVLocalization.stringForKey("Ok"), () => UserInterface.Current.LeaveEventWorld(this));
            CreateHostPopup(Host(), title, text, leave, name: name, isDismissable: false).Show();
        }
    }
}
