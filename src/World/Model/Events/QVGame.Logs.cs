namespace Verdanova.World;

// What the world remembers, and what it tells the player. Texts come in the player's language and stay in it.
public sealed partial class QVGame
{
    /// <summary>The notices about this world that are still open.</summary>
    public List<Notice> notificationPopups { get; } = [];

    /// <returns>For whoever has more to say about it later.</returns>
    public QVDictionary AddHistoryEntry(string title, string message)
    {
        var entry = Entry(title, message);
        history.Add(entry);
        return entry;
    }

    public void AddEventEntry(string title, string message) => transmissionEvents.Add(Entry(title, message));

    /// <summary>The model's one way to tell the player something: always in the log, and on the screen if it should be.</summary>
    /// <param name="kind">None if the player has asked for it.</param>
    public void AddNotificationPopup(string title, string message, string iconName, NoticeKind? kind,
        bool shouldShowFlare = false, bool shouldTintIcon = true, bool shouldShowPopup = true)
    {
        notificationHistory.Add(Entry(title, message, iconName));
        if (!shouldShowPopup) return;
        if (isDelivering) kind = null;
        FlushNotificationPopupList();
        var notice = new Notice(title, message)
        {
            Size = new(450, 200),
            Icon = iconName,
            IsTinted = shouldTintIcon,
            HasFlare = shouldShowFlare && !notificationPopups.Exists(IsAlike),
            Kind = kind,
            No = new(QVLocalization.stringForKey("Dismiss All"), () => notificationPopups.FindAll(IsAlike).ForEach(static other => other.Close()))
            {
                IsVisible = () => notificationPopups.Count(IsAlike) > 1,
            },
        };
        notificationPopups.Add(notice);
        notice.Show();

        // Who has read of one danger doesn't know the next.
        bool IsAlike(Notice other) => other.IsOpen && other.Kind == kind && (other.Title == title || !(kind >= NoticeKind.Threatening));
    }

    public void FlushNotificationPopupList() => notificationPopups.RemoveAll(static notice => !notice.IsOpen);

    QVDictionary Entry(string title, string message, string? iconName = null)
    {
        var entry = new QVDictionary("title", title);
        entry.Add("message", message);
        if (iconName != null) entry.Add("iconName", iconName);
        entry.Add("timestamp", Time.Now.ToLocalizedString());
        entry.Add("year", Numbers.ToInvariantString(currentYear()));
        return entry;
    }
}
