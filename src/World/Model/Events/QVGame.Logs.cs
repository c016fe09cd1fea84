namespace Verdanova.World;

// The logs of the world, and the notices that go with them. Entries stay in the language that the player had at the time.
public sealed partial class QVGame
{
    /// <summary>The notices about this world. Closed ones are removed before a new one is added.</summary>
    public List<Notice> notificationPopups { get; } = [];

    /// <returns>The new entry, so that its message can be extended later.</returns>
    public QVDictionary AddHistoryEntry(string title, string message)
    {
        var entry = Entry(title, message);
        history.Add(entry);
        return entry;
    }

    public void AddEventEntry(string title, string message) => transmissionEvents.Add(Entry(title, message));

    /// <summary>Adds a message to the log of notifications, and shows it to the player in a notice.</summary>
    /// <param name="kind">The kind of notice, or <c>null</c> if it is a response to something that the player did.</param>
    /// <param name="shouldShowPopup">Whether to show the notice. The message is always logged.</param>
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

        // Returns whether "Dismiss All" closes another notice, too. Different dangers aren't dismissed together, because a player
        // who has read about one of them doesn't know about the others.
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
