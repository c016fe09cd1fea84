namespace Verdanova.World;

/// <summary>
/// The random events of a world. Every few minutes, the next event is drawn from a shuffled deck. An event is a method that
/// checks whether it fits the world. If it does, it changes the world or asks the player a question, and returns the notice to
/// show. Otherwise, it changes nothing and returns null.
/// </summary>
public sealed partial class QVEris : IRecordHooks
{
    /// <summary>A random event. Returns the notice to show, or null if the event doesn't fit the world.</summary>
    public delegate Notice? Event();

    /// <summary>How many events in a row are drawn before the world is left alone until the next time.</summary>
    const int MaxAttempts = 20;

    /// <summary>The number of unanswered notices with which new events still happen.</summary>
    const int MaxOpenNotices = 2;

    /// <summary>Some events, such as crime, only happen in cities with more people than this.</summary>
    const double LargeCity = 10000;

    /// <summary>The key of the saved list of holiday events that were drawn on any world, each with its year.</summary>
    const string DrawnHolidaysKey = "DrawnHolidays";

    public RKVariableCountdown countdown;

    /// <summary>The number of events in a row that didn't fit the world.</summary>
    public int attempts;

    /// <summary>Whether the last event that was drawn fit the world.</summary>
    public bool returnType;

    public QVEris()
    {
        countdown = new(QVConstants.QVErisTimeInterval, QVConstants.QVErisRandRadius, eventOccurence, repeats: true)
        {
            shouldCatchUp = false,
        };
        countdown.startCountdown();
    }

    /// <summary>Whether random events are suspended because the player is taking pictures of the world.</summary>
    public static bool IsSuspended { get; set; }

    /// <summary>The current popup of the tutorial. No random events happen while it is open.</summary>
    public static Node? TutorialPopup { get; set; }

    /// <summary>The deck of upcoming events, starting with the next one. Not saved.</summary>
    public List<Event> events { get; } = [];

    /// <summary>The notices of earlier events. Closed ones are removed when the next event is due.</summary>
    public List<Notice> currentPopups { get; } = [];

    /// <summary>When holiday events were last added to the deck of any of the player's worlds.</summary>
    public DateTime lastUpdated
    {
        get => QVArchiver.LoadAll().erisHolidaysRefreshed.value;
        set
        {
            if (events.Count > 0)
                QVArchiver.LoadAll().erisHolidaysRefreshed = new(value);
        }
    }

    static QVGame World => QVGame.Current;

    /// <summary>Whether the player has time for an event: the world is running, and nothing else has to be read first.</summary>
    static bool IsPlayerReady
    {
        get
        {
            var isWorldRunning = World is { tutorialStep: >= TutorialStep.GoodLuck, paused: false };
            var isBusy = IsSuspended || !QVGame.HasPassedWelcomeBack || TutorialPopup.Exists();
            return isWorldRunning && !isBusy && UserInterface.Current.IsWorldVisible;
        }
    }

    /// <summary>
    /// Triggers the next event that fits the world, or none if too many in a row don't fit. Does nothing if the world has no
    /// people, if too many earlier events are still unanswered, or if the player is busy.
    /// </summary>
    public void eventOccurence()
    {
        do
        {
            currentPopups.RemoveAll(static notice => !notice.IsOpen);
            if (World.population() < 1 || currentPopups.Count > MaxOpenNotices) return;

            if (events.Count == 0)
                refreshEventsList();
            AddHolidays();
            if (!IsPlayerReady) return;

            returnType = TriggerNextEvent();
            if (returnType) return;
        }
        while (attempts < MaxAttempts);
        attempts = 0;
    }

    public void OnAfterDeserialize()
    {
        countdown.timeInterval = QVConstants.QVErisTimeInterval;
        countdown.randRadius = QVConstants.QVErisRandRadius;
        countdown.targetAction = eventOccurence;
    }

    /// <summary>
    /// Puts today's holiday events at the front of the deck, except those that were already drawn this year on any world. Called
    /// before every draw, so that the remaining ones still happen after the game was closed or another world was opened.
    /// </summary>
    void AddHolidays()
    {
        var now = Time.Now;
        if (QVArchiver.firstInstalled() >= now) return;

        var todaysEvents = HolidayOn(now);
        if (todaysEvents.Length == 0) return;

        events.RemoveAll(todaysEvents.Contains);
        var drawnEvents = QVArchiver.LoadList(DrawnHolidaysKey) ?? [];
        var remainingEvents = Array.FindAll(todaysEvents, holiday => !drawnEvents.Contains(GetNameWithYear(holiday)));
        if (remainingEvents.Length == 0) return;

        events.InsertRange(0, remainingEvents);
        lastUpdated = now;
    }

    /// <summary>Removes the next event from the deck, triggers it, and shows its notice.</summary>
    /// <returns>Whether the event fit the world.</returns>
    bool TriggerNextEvent()
    {
        var next = events[0];
        var name = next.Method.Name;
        events.RemoveAt(0);
        if (IsHolidayOf(name))
            QVArchiver.SaveListEntry(GetNameWithYear(next), DrawnHolidaysKey);

        var peopleBefore = CountPeople();
        var notice = next();
        if (notice == null)
        {
            attempts++;
            if (attempts < MaxAttempts) // another event is tried instead
                Ashgrove.Log($"ERIS EVENT FAILED: {name}");
            return false;
        }

        World.ForgetForecast();
        if (CountPeople() < peopleBefore)
            notice.Kind = NoticeKind.Fatal;
        attempts = 0;
        currentPopups.Add(notice.Show());
        TrackEvent(name);
        return true;
    }

    static double CountPeople() => World.allCitiesAndMoons(onlySettledMoons: true).Sum(static city => city.population);

    /// <summary>Returns the name under which the event is saved once it has happened this year.</summary>
    static string GetNameWithYear(Event holiday) => $"{holiday.Method.Name} {Numbers.ToInvariantString(Time.Now.Year)}";

    void TrackEvent(string name)
    {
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
        if (IsHolidayOf(name))
            Tracking.Log("Holiday Event", new() { ["Name"] = name });
    }
}
