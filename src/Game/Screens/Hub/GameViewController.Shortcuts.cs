namespace Verdanova.Game;

// The buttons in the column at the right edge, and the conditions for showing them.
public sealed partial class GameViewController
{
    /// <summary>A button in the column at the right edge.</summary>
    /// <param name="TitleKey">The translation key of the text below the button.</param>
    /// <param name="Open">Opens the screen or popup that the button leads to.</param>
    sealed record Shortcut(string Sprite, Color Color, string TitleKey, Action<GameViewController> Open)
    {
        /// <summary>The name that tests use to find the button.</summary>
        public string ViewName { get; init; } = Sprite;

        /// <summary>Returns whether the button is shown.</summary>
        public Func<GameViewController, bool> IsShown { get; init; } = static _ => true;

        /// <summary>Returns whether the button has a red dot.</summary>
        public Func<bool> HasNews { get; init; } = static () => false;

        /// <summary>Returns text that replaces the title, such as "3 Free Hours", or null to keep the title.</summary>
        public Func<string?> GetAmount { get; init; } = static () => null;

        /// <summary>Returns when the offer ends, or null if it doesn't. A countdown replaces the title until then.</summary>
        public Func<GameViewController, DateTime?> GetEnd { get; init; } = static _ => null;

        /// <summary>Returns the name of the planet whose picture appears on the button, or null for none.</summary>
        public Func<GameViewController, string?> GetPlanet { get; init; } = static _ => null;

        /// <summary>The text shown below the button when there is no countdown.</summary>
        public string Caption => GetAmount() ?? QVLocalization.stringForKey(TitleKey);
    }

    static readonly Color blue = QVConstants.QVColorBlueGlow, violet = Color.FromBytes(188, 129, 255);

    /// <summary>All buttons that can appear in the column, from top to bottom.</summary>
    static readonly Shortcut[] shortcuts =
    [
        new("Icon_Store", blue, "VN Store", static _ => AppDelegate.showStore(StorePage.Featured))
        {
            IsShown = static _ => VNRemoteResources.Instance.Store.Get<bool>("frontpage_icon_enabled"),
        },
        new("Icon_StarterPack", violet, "Exchange gift bag", static _ => OpenGiftCodes()),
        new("Icon_Radio", blue, "", static _ => AppDelegate.adManager.ShowRewardPopup(AdLocation.RadioButton, AdReward.None))
        {
            IsShown = static _ => VNRemoteResources.Instance.Ads.Get<bool>("radio_button_enabled")
                && AppDelegate.adManager.CanOfferReward(),
        },
        new("Icon_FastForward", blue, "Fast-Forward", static _ => FastForwardPopup.Open())
        {
            IsShown = static hub => IsFastForwardOffered(hub.QVCurrentGame),
            GetAmount = FormatFreeHours,
        },
        new("Icon_StarterPack_SingIn", violet, "Sign in", static _ => CheckInPopup.Open())
        {
            IsShown = static _ => DailyCheck.Instanc.ReplacesCalendar,
            HasNews = static () => DailyCheck.Instanc.IsOpen(DailyCheck.Instanc.Today),
        },
        new("ThirtyDay", violet, "Sign in", static _ => CalendarPopup.Open())
        {
            IsShown = static _ => !DailyCheck.Instanc.ReplacesCalendar && MonthlySignIn.Instanc.HasUnclaimedGifts,
            HasNews = static () => MonthlySignIn.Instanc.CanClaimTodaysGift,
        },
        new("AchievementIcon", blue, "Achievement", static _ => AchievementsPopup.Open())
        {
            HasNews = static () => Achievement.FirstUnclaimed >= 0,
        },
        new("Button_Circle", Color.White, "Event Complete", static hub => hub.ShowEvent())
        {
            ViewName = "LimitedTimeEventButton",
            IsShown = static hub => hub.HasEvent,
            GetEnd = static hub => hub.EventEnd,
            GetPlanet = static hub => hub.QVCurrentGame.isLTE ? hub.QVCurrentGame.planetName : QVLimitedTimeEvent.PlanetName(),
        },
        new("Icon_StarterPack", violet, "Event Complete", static _ => EventPackPopup.Open())
        {
            ViewName = "LimitedTimeEventStarterPackButton",
            IsShown = static hub => hub.CurrentEvent?.IsActive(logFailureReasons: false) == true && EventPackPopup.IsOffered,
            GetEnd = static hub => hub.EventEnd,
        },
    ];

    static bool IsFastForwardOffered(QVGame world)
    {
        if (world.paused) return false;

        return world.isLTE
            ? QVLimitedTimeEvent.IsFastForwardAllowed(world)
            : VNRemoteResources.Instance.FastForward.Get<bool>("fastforward_enabled");
    }

    /// <summary>Returns the number of free fast-forward hours as text, or null if the player has none.</summary>
    static string? FormatFreeHours()
    {
        var hours = QVArchiver.LoadInt(QVConstants.QVFastForwardTokens);
        return hours > 0 ? Goods.FormatCount(hours, "1 Free Hour", "%@ Free Hours") : null;
    }

    /// <summary>Determines today's gift, which comes from the first week or from the calendar.</summary>
    static void UpdateDailyGift()
    {
        DailyCheck.Instanc.UpdateToday();
        if (!DailyCheck.Instanc.ReplacesCalendar)
            MonthlySignIn.Instanc.SingInThirty();
    }
}
