namespace Verdanova.World;

/// <summary>
/// The event director of a world: every few minutes it draws a card, and something happens. A card is a method of this class that
/// looks whether it fits the world, changes it or asks the player, and returns what he reads. None means that it doesn't fit, and
/// that nothing has changed.
/// </summary>
public sealed partial class QVEris : IRecordHooks
{
    /// <summary>What may happen.</summary>
    public delegate Notice? Event();

    const int LastAttempt = 19, MaxOpenNotices = 2;

    /// <summary>The holiday cards that have been drawn, in whatever world, with their years.</summary>
    const string DrawnHolidays = "DrawnHolidays";

    public RKVariableCountdown countdown;

    /// <summary>Cards in a row that didn't fit.</summary>
    public int attempts;

    /// <summary>Whether the last one did.</summary>
    public bool returnType;

    public QVEris()
    {
        countdown = new(QVConstants.QVErisTimeInterval, QVConstants.QVErisRandRadius, eventOccurence, true) { shouldCatchUp = false };
        countdown.startCountdown();
    }

    /// <summary>The player takes pictures of the world, and wants to see nothing else.</summary>
    public static bool IsSuspended { get; set; }

    /// <summary>What the guide says now. The player hears that first.</summary>
    public static Node? Guide { get; set; }

    /// <summary>The next one first. It isn't saved.</summary>
    public List<Event> events { get; } = [];

    /// <summary>Those that haven't been answered.</summary>
    public List<Notice> currentPopups { get; } = [];

    /// <summary>When holidays last came into a deck, in any world of this player.</summary>
    public DateTime lastUpdated
    {
        get => QVArchiver.LoadAll().erisHolidaysRefreshed.value;
        set
        {
            if (events.Count > 0) QVArchiver.LoadAll().erisHolidaysRefreshed = new(value);
        }
    }

    static QVGame World => QVGame.Current;

    /// <summary>The next card that fits comes true, if the player has eyes for it.</summary>
    public void eventOccurence()
    {
        do
        {
            currentPopups.RemoveAll(notice => !notice.IsOpen);
            if (World.population() < 1 || currentPopups.Count > MaxOpenNotices) return;
            if (events.Count == 0) refreshEventsList();
            AddHolidays();
            if (!MayHappen()) return;

            var card = events[0];
            events.RemoveAt(0);
            if (IsToday(card.Method.Name)) QVArchiver.SaveListEntry(ThisYear(card), DrawnHolidays);
            var living = Living();
            var notice = card();
            returnType = notice != null;
            if (notice != null)
            {
                if (Living() < living) notice.Kind = NoticeKind.Fatal;
                Tell(card.Method.Name, notice);
                return;
            }
            Ashgrove.Log($"ERIS EVENT FAILED: {card.Method.Name}");
        }
        while (++attempts <= LastAttempt);
        attempts = 0;

        static double Living() => World.allCitiesAndMoons(onlySettledMoons: true).Sum(static city => city.population);
    }

    public void OnAfterDeserialize()
    {
        countdown.timeInterval = QVConstants.QVErisTimeInterval;
        countdown.randRadius = QVConstants.QVErisRandRadius;
        countdown.targetAction = eventOccurence;
    }

    static bool MayHappen() => World is { tutorialStep: >= TutorialStep.GoodLuck, paused: false } && QVGame.HasPassedWelcomeBack && !IsSuspended
        && !Guide.Exists() && Scenes.Active is "GameViewController" or "StatsPageCollectionViewController";

    /// <summary>They come first, each once a year: what is left when the game is closed, or another world opened, comes there.</summary>
    void AddHolidays()
    {
        var now = Time.Now;
        if (QVArchiver.firstInstalled() >= now || HolidayOn(now) is not { Length: > 0 } holiday) return;
        events.RemoveAll(holiday.Contains);
        var drawn = QVArchiver.LoadList(DrawnHolidays) ?? [];
        Event[] left = Array.FindAll(holiday, card => !drawn.Contains(ThisYear(card)));
        if (left.Length == 0) return;
        events.InsertRange(0, left);
        lastUpdated = now;
    }

    static string ThisYear(Event card) => $"{card.Method.Name} {Numbers.ToInvariantString(Time.Now.Year)}";

    void Tell(string name, Notice notice)
    {
        attempts = 0;
        currentPopups.Add(notice.Show());
        Ashgrove.Log($"ERIS EVENT: {name}");
        World.Track(new TrackedAction("random_event", More: new() { ["item_name"] = name }));
        World.eventsExperienced++;
        Tracking.Log("Eris Event", new()
        {
            ["Name"] = name,
            ["Planet"] = World.planetName,
            ["Has Visited Store"] = QVArchiver.LoadBool(QVConstants.QVHasVisitedStoreUDKey),
            ["Difficulty"] = $"{World.difficulty}",
            ["Biospheres"] = World.isUsingBiospheres,
        });
        if (IsToday(name)) Tracking.Log("Holiday Event", new() { ["Name"] = name });
    }
}
