namespace Verdanova.Game;

// What the world remembers, and what it tells the player. Texts come in the player's language and stay in it.
public sealed partial class QVGame
{
    /// <summary>The notices about this world that are still open.</summary>
    public List<Notice> notificationPopups { get; } = [];

    /// <summary>Those that nobody expects: dismissing what has gone as planned leaves them.</summary>
    readonly List<Notice> newsPopups = [];

    /// <returns>For whoever has more to say about it later.</returns>
    public QVDictionary AddHistoryEntry(string title, string message)
    {
        var entry = Entry(title, message);
        history.Add(entry);
        return entry;
    }

    public void AddEventEntry(string title, string message) => transmissionEvents.Add(Entry(title, message));

    /// <summary>The model's one way to tell the player something: always in the log, and on the screen if it should be.</summary>
    public void AddNotificationPopup(string title, string message, string iconName, bool shouldShowFlare, bool shouldTintIcon,
        bool shouldShowPopup, bool isBehindOthers = false, bool isNews = false)
    {
        notificationHistory.Add(Entry(title, message, iconName));
        if (!shouldShowPopup) return;
        FlushNotificationPopupList();
        var alike = isNews ? newsPopups : notificationPopups;
        var isFirst = alike.Count == 0;
        var notice = new Notice(title, message)
        {
            Size = new(450, 200),
            Icon = iconName,
            IsTinted = shouldTintIcon,
            HasFlare = shouldShowFlare && isFirst,
            IsBehindOthers = isBehindOthers,
            ComesByItself = !isServing,
            No = isFirst ? null : new(QVLocalization.stringForKey("Dismiss All"), () =>
            {
                alike.ForEach(static other => other.Close());
                alike.Clear();
            }),
        };
        alike.Add(notice);
        notice.Show();
    }

    public void FlushNotificationPopupList()
    {
        notificationPopups.RemoveAll(static notice => !notice.IsOpen);
        newsPopups.RemoveAll(static notice => !notice.IsOpen);
    }

    QVDictionary Entry(string title, string message, string? iconName = null)
    {
        var entry = new QVDictionary("title", title);
        entry.Add("message", message);
        if (iconName != null) entry.Add("iconName", iconName);
        entry.Add("timestamp", Time.Now.ToLocalizedString());
        entry.Add("year", Numbers.Stored(currentYear()));
        return entry;
    }
}
