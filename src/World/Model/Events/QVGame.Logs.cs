namespace Verdanova.World;

// The logs of the world, and the notices that go with them. Entries stay in the language that the player had at the time.
public sealed partial class QVGame
{
    /// <summary>The notices about this world. Closed ones are removed before a new one is added.</summary>
    public List<Notice> notificationPopups { get; private set; } = [];

    /// <returns>The new entry, so that its message can be extended later.</returns>
    public QVDictionary AddHistoryEntry(string title, string message)
    {
        var entry = CreateEntry(title, message);
        history.Add(entry);
        return entry;
    }

    public void AddEventEntry(string title, string message) => transmissionEvents.Add(CreateEntry(title, message));

    /// <summary>Adds a message to the log of notifications, and shows it to the player in a notice.</summary>
    /// <param name="kind">The kind of notice, or null if it is a response to something that the player did.</param>
    /// <param name="shouldShowPopup">Whether to show the notice. The message is always logged.</param>
    /// <param name="urgency">See <see cref="Notice.Urgency"/>.</param>
    /// <returns>The notice, or null if it isn't shown.</returns>
    public Notice? AddNotificationPopup(string title, string message, string iconName, NoticeKind? kind,
        bool shouldShowFlare = false, bool shouldTintIcon = true, bool shouldShowPopup = true, int? urgency = null)
    {
        notificationHistory.Add(CreateEntry(title, message, iconName));
        if (!shouldShowPopup) return null;

        FlushNotificationPopupList();
        var shownKind = isDelivering ? null : kind;
        var notice = new Notice(title, message)
        {
            Size = new(450, 200),
            Icon = iconName,
            IsTinted = shouldTintIcon,
            HasFlare = shouldShowFlare && !notificationPopups.Exists(IsAlike),
            Kind = shownKind,
            Urgency = urgency,
            No = new(QVLocalization.stringForKey("Dismiss All"), DismissAll)
            {
                IsVisible = () => notificationPopups.Count(IsAlike) > 1,
            },
        };
        notificationPopups.Add(notice);
        return notice.Show();

        void DismissAll()
        {
            foreach (var other in notificationPopups.FindAll(IsAlike))
                other.Close();
        }

        // Returns whether "Dismiss All" closes another notice, too. Different dangers aren't dismissed together, because a player
        // who has read about one of them doesn't know about the others.
        bool IsAlike(Notice other)
        {
            if (!other.IsOpen || other.Kind != shownKind) return false;

            var isDanger = shownKind >= NoticeKind.Threatening;
            return !isDanger || (other.Title == title && other.Urgency == urgency);
        }
    }

    /// <summary>Removes the latest notification with this message from the log.</summary>
    void RemoveFromLog(string message) =>
        notificationHistory.Remove(notificationHistory.FindLast(entry => entry.ValueForKey("message") == message)!);

    public void FlushNotificationPopupList() => notificationPopups.RemoveAll(static notice => !notice.IsOpen);

    QVDictionary CreateEntry(string title, string message, string? iconName = null)
    {
        var entry = new QVDictionary("title", title);
        entry.Add("message", message);
        if (iconName != null)
            entry.Add("iconName", iconName);
        entry.Add("timestamp", Time.Now.ToLocalizedString());
        entry.Add("year", Numbers.ToInvariantString(currentYear()));
        return entry;
    }
}
