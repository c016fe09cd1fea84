namespace Verdanova.Game;

// The buttons in the column at the right edge, and when each of them is shown.
public sealed partial class GameViewController
{
    /// <summary>A button in the column, with the conditions for showing it (IsThere) and its red dot (HasNews).</summary>
    /// <param name="Title">The translation key of the caption.</param>
    sealed record Shortcut(string Sprite, Color Color, string Title, Action<GameViewController> Open)
    {
        public string Name { get; init; } = Sprite;
        public Func<GameViewController, bool> IsThere { get; init; } = static _ => true;
        public Func<bool> HasNews { get; init; } = static () => false;

        /// <summary>The caption if there is an amount to show, such as "3 Free Hours"; otherwise null.</summary>
        public Func<string?> Amount { get; init; } = static () => null;

        /// <summary>The end of a temporary offer. The caption counts down to it, and then changes to the title.</summary>
        public Func<GameViewController, DateTime>? End { get; init; }

        /// <summary>The name of the planet whose picture is shown inside the button.</summary>
        public Func<GameViewController, string>? World { get; init; }

        public string Text => Amount() ?? QVLocalization.stringForKey(Title);
    }

    static readonly Color blue = QVConstants.QVColorBlueGlow, violet = Color.FromBytes(188, 129, 255);

    static readonly Shortcut[] shortcuts =
    [
        new("Icon_Store", blue, "VN Store", static _ => AppDelegate.showStore(StorePage.Featured))
        {
            IsThere = static _ => NXUtils.GetValue(VNRemoteResources.Instance.Store, "frontpage_icon_enabled", true),
        },
        new("Icon_StarterPack", violet, "Exchange gift bag", static hub => hub.ExchangePacketScene()),
        new("Icon_Radio", blue, "", static _ => AppDelegate.adManager.ShowRewardPopup(AdLocation.RadioButton, AdReward.None))
        {
            IsThere = static _ => NXUtils.GetValue(VNRemoteResources.Instance.Ads, "radio_button_enabled", false) && AppDelegate.adManager.CanOfferReward(),
        },
        new("Icon_FastForward", blue, "Fast-Forward", static hub => hub.ShowFastForwardPopup())
        {
            IsThere = static hub => !hub.QVCurrentGame!.paused && (hub.QVCurrentGame.isLTE
                ? QVLimitedTimeEvent.IsFastForwardAllowed
                : NXUtils.GetValue(VNRemoteResources.Instance.FastForward, "fastforward_enabled", true)),
            Amount = static () => QVArchiver.LoadInt(QVConstants.QVFastForwardTokens) is > 0 and var hours
                ? Goods.Counted(hours, "1 Free Hour", "%@ Free Hours") : null,
        },
        new("Icon_StarterPack_SingIn", violet, "Sign in", static hub => hub.ShowSignInPopup(null))
        {
            IsThere = static _ => IsFirstWeek,
            HasNews = static () => DailyCheck.Instanc.IsOpen(DailyCheck.Instanc.m_mayDay),
        },
        new("ThirtyDay", violet, "Sign in", static hub => hub.SignInOnThirty(null))
        {
            IsThere = static _ => !IsFirstWeek && MonthlySignIn.Instanc.SignInState.Contains("true"),
            HasNews = static () => MonthlySignIn.Instanc.content[2] == "true",
        },
        new("AchievementIcon", blue, "Achievement", static hub => hub.AchievementInit()) { HasNews = static () => Achievement.FirstUnclaimed >= 0 },
        new("Button_Circle", Color.White, "Event Complete", static hub => hub.OnLimitedTimeEventIconClicked())
        {
            Name = "LimitedTimeEventButton",
            IsThere = static hub => hub.HasEvent,
            End = static hub => hub.EndOfEvent,
            World = static hub => hub.QVCurrentGame!.isLTE ? hub.QVCurrentGame.planetName : QVLimitedTimeEvent.PlanetName(),
        },
        new("Icon_StarterPack", violet, "Event Complete", static _ => EventPackPopup.Open())
        {
            Name = "LimitedTimeEventStarterPackButton",
            IsThere = static hub => hub.QVCurrentGame is { isLTE: true, limitedTimeEvent: { } running } && running.IsActive(false) && EventPackPopup.IsOffered,
            End = static hub => hub.EndOfEvent,
        },
    ];

    /// <summary>
    /// Whether the player still gets the gifts of the first seven days: until the last one is claimed, or the days are over. From
    /// then on, reading this property also opens the day's gift in the calendar that follows.
    /// </summary>
    static bool IsFirstWeek
    {
        get
        {
            var days = DailyCheck.Instanc;
            days.UpdateToday();
            if (days.IsOpen(DailyCheck.manyDay.seven) && days.packageName != "") return true;
            MonthlySignIn.Instanc.SingInThirty();
            return false;
        }
    }
}
