namespace Verdanova.World;

// The notices in which the host of the event speaks to the player.
public sealed partial class QVLimitedTimeEvent
{
    const string VictoryNoticeName = "LTEVictoryPopup";
    const string ExitNoticeName = "LTEExitPopup";

    /// <summary>
    /// Translates a text from the configuration. The text is escaped, so that nothing in it is mistaken for markup.
    /// </summary>
    public static string Localize(string text) => Label.Escape(QVLocalization.stringForKey(text));

    /// <summary>Creates a large notice with a portrait, without showing it.</summary>
    /// <param name="portrait">The name of a sprite.</param>
    /// <param name="title">In the player's language, like the text.</param>
    /// <param name="isAsked">Whether the player has asked for the notice.</param>
    public static Notice CreateHostPopup(string portrait, string title, string text, Answer yes, Answer? no = null,
        string name = "HostPopup", bool isDismissable = true, bool isAsked = false) => new(title, text)
        {
            Name = name,
            Size = new(QVConstants.ScreenWidth() * 0.9f, QVConstants.ScreenHeight() * 0.8f),
            Icon = portrait,
            Yes = yes,
            No = no,
            IsDismissable = isDismissable,
            Kind = isAsked ? null : NoticeKind.Unexpected,
            HasNoDefaultAnswer = no != null, // so that nobody leaves their world by pressing Enter by accident
        };

    /// <summary>Shows a text from the configuration.</summary>
    /// <param name="textKey">The key of the text in the configuration.</param>
    public void ShowText(string textKey, Answer yes, Answer? no = null) =>
        CreateHostPopup(Host(), Localize(title), Localize(GetText(textKey)), yes, no, isAsked: true).Show();

    public void ShowMilestoneCompletionPopup(QVLimitedTimeEventMilestone milestone)
    {
        var title = QVLocalization.stringForKey("Milestone Completed");
        var ok = new Answer(QVLocalization.stringForKey("Ok"),
            () => UserInterface.Current.ShowMilestones(this, onlyIfOpen: true));
        var collectReward = new Answer(QVLocalization.stringForKey("Collect Reward"),
            () => UserInterface.Current.ShowMilestones(this, onlyIfOpen: false));
        CreateHostPopup(Host(), title, Localize(milestone.completedDescription), ok, collectReward).Show();
    }

    /// <summary>Tells the player that they have won the event. Closing the notice leaves the event's world.</summary>
    public void ShowVictoryPopup() => ShowFinalNotice(VictoryNoticeName, Localize(title), Localize(completedDescription));

    /// <summary>
    /// Tells the player that the event is over, and no rewards are left to collect. Closing the notice leaves the event's world.
    /// </summary>
    public void ShowExitPopup() => ShowFinalNotice(ExitNoticeName,
        QVLocalization.stringForKey("Limited Time Event Over"), QVLocalization.stringForKey("Event has ended, all collected"));

    /// <summary>Shows a notice that leaves the event's world, unless there already is one.</summary>
    void ShowFinalNotice(string name, string title, string text)
    {
        var isAlreadyShown = Notice.Open.Any(static notice => notice.Name is VictoryNoticeName or ExitNoticeName);
        if (isAlreadyShown) return;

        var leave = new Answer(QVLocalization.stringForKey("Ok"), () => UserInterface.Current.LeaveEventWorld(this));
        CreateHostPopup(Host(), title, text, leave, name: name, isDismissable: false).Show();
    }
}
