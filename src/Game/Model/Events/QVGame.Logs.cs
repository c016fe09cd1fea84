namespace Verdanova.Game;

// What the world remembers, and what it tells the player. Texts come in the player's language and stay in it.
public sealed partial class QVGame
{
    /// <summary>The notices about this world that are still open. Dismissing all of one kind leaves the others to be read.</summary>
    readonly Dictionary<Tidings, List<Notice>> popups = Enum.GetValues<Tidings>().ToDictionary(static kind => kind, static _ => new List<Notice>());

    /// <summary>The last is read first.</summary>
    internal enum Tidings
    {
        Unexpected = -1,
        AsPlanned,

        /// <summary>There may still be time.</summary>
        Threatening,

        /// <summary>People have died.</summary>
        Fatal,
    }

    public List<Notice> notificationPopups => popups[Tidings.AsPlanned];

    /// <returns>For whoever has more to say about it later.</returns>
    public QVDictionary AddHistoryEntry(string title, string message)
    {
        var entry = Entry(title, message);
        history.Add(entry);
        return entry;
    }

    public void AddEventEntry(string title, string message) => transmissionEvents.Add(Entry(title, message));

    /// <summary>The model's one way to tell the player something: always in the log, and on the screen if it should be.</summary>
    public void AddNotificationPopup(string title, string message, string iconName, bool shouldShowFlare, bool shouldTintIcon, bool shouldShowPopup) =>
        AddNotificationPopup(title, message, iconName, shouldShowFlare, shouldTintIcon, shouldShowPopup, Tidings.AsPlanned);

    internal void AddNotificationPopup(string title, string message, string iconName, bool shouldShowFlare, bool shouldTintIcon, bool shouldShowPopup, Tidings kind)
    {
        notificationHistory.Add(Entry(title, message, iconName));
        if (!shouldShowPopup) return;
        FlushNotificationPopupList();
        var others = popups[kind];
        var isFirst = !others.Exists(IsAlike);
        var notice = new Notice(title, message)
        {
            Size = new(450, 200),
            Icon = iconName,
            IsTinted = shouldTintIcon,
            HasFlare = shouldShowFlare && isFirst,
            IsBehindOthers = kind == Tidings.Unexpected,
            Urgency = isServing ? null : (int)kind,
            ComesByItself = !isServing,
            No = isFirst ? null : new(QVLocalization.stringForKey("Dismiss All"), () =>
            {
                others.FindAll(IsAlike).ForEach(static other => other.Close());
                FlushNotificationPopupList();
            }),
        };
        others.Add(notice);
        notice.Show();

        bool IsAlike(Notice other) => kind < Tidings.Threatening || other.Title == title; // who has read of one danger doesn't know the next
    }

    public void FlushNotificationPopupList()
    {
        foreach (var alike in popups.Values) alike.RemoveAll(static notice => !notice.IsOpen);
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
