using System.Runtime.CompilerServices;

namespace Verdanova.World;

// Events for holidays. Each one only happens on its day, so an event that is drawn after midnight is skipped. The dates are in
// HolidayOn. The arguments after a title are the values for the placeholders of its story. If they depend on a city, the event
// needs one.
public sealed partial class QVEris
{
    /// <summary>The number of premium points in a gift.</summary>
    const int GiftPoints = 25;

    static string Planet => World.WorldNameInSentence();

    internal Notice? newYear108BellRings() => ReportHoliday("The Watched Night Bell", static city => [city]);
    internal Notice? newYearScottishFireball() => ReportHoliday("Great Balls of Fire", static city => [city, city]);
    internal Notice? newYearFirstVisitor() => ReportHoliday("Lucky Bird", static city => [city]);
    internal Notice? newYearGift() => GivePresent("Happy New Year", "Happy New Year");

    internal Notice? lunarNewYearWardingOffDragonNian() => ReportHoliday("A New Beginning", static city => [city]);
    internal Notice? lunarNewYearTeaForThePlague() => ReportHoliday("To Your Health", static city => [city]);
    internal Notice? lunarNewYearMoonRabbit() => ReportHoliday("Moon Rabbit", [Planet]);
    internal Notice? lunarNewYearCandyForTheStoveGod() => ReportHoliday("Sweet Tooth", [Planet]);
    internal Notice? lunarNewYearLanternFestival() => ReportHoliday("A Light in the Darkness", static city => [city, city]);
    internal Notice? lunarNewYearMoonLady() => ReportHoliday("Written in the Stars", static city => [city]);
    internal Notice? lunarNewYearFireworkDisplay() => ReportHoliday("Fire & Ice", static city => [city, Planet]);
    internal Notice? lunarNewYearRedEnvelope() => GivePresent("A Red Envelope", "A Red Envelope", "Moon");

    internal Notice? earthDayGift() => GivePresent("A Mysterious Package", "A package on Earth Day", "Earth");
    internal Notice? moonLandingGift() => GivePresent("One Small Step", "One Small Step", "Moon");

    internal Notice? halloweenDeadRising() => ReportHoliday("Strange Reports", [Planet]);
    internal Notice? halloweenMummyDiscovered() => ReportHoliday("Ancient Mummy", [Planet]);
    internal Notice? halloweenSlayerGirl() => ReportHoliday("Into Every Generation...", static city => [city]);
    internal Notice? halloweenFrankenstein() => ReportHoliday("It's Aliiiive", static city => [city]);
    internal Notice? halloweenSupernatural() => ReportHoliday("Highway to Hell", static city => [city]);
    internal Notice? halloweenKillerGame() => ReportHoliday("Before You Die", static _ => [Planet]);
    internal Notice? halloweenWolfman() => ReportHoliday("What a Lunatic", static city => [city]);

    internal Notice? christmasSantaDetected() => ReportHoliday("Anomaly Detected", [Planet, Planet]);
    internal Notice? christmasRudolphRetelling() => ReportHoliday("You'll Go Down in History", []);
    internal Notice? christmasWhiteChristmas() => ReportHoliday("Wherever He Wants To Go", static city => [Planet, city]);
    internal Notice? christmasGrinch() => ReportHoliday("You're a Mean One", static city => [city]);
    internal Notice? christmasHomeAlone() => ReportHoliday("This is My House", static city => [city]);
    internal Notice? christmasScrooge() => ReportHoliday("Humbug", static city => [city, Planet], static _ => GiveCredits(1000));
    internal Notice? christmasOrvexPointsPresent() => GivePresent("A Mysterious Package", "A package at Christmas");

    internal Notice? earthDayNationalPark() => ReportHoliday("National Park", static city => [city, Planet],
        addEffect: static city => AddLastingEffect(city, "National Park", Effect.Money, 5), isShort: true);

    internal Notice? earthDayAgreement()
    {
        if (!World.canSupportFlora()) return null;

        return ReportHoliday("The %@ Agreement", static city => [city, Planet, city], addEffect: ProtectNature);

        static LastingChange? ProtectNature(QVCity city)
        {
            if (World.isUsingBiospheres) return null;
            return AddLastingEffect(city, Translate("The %@ Agreement", city.name), Effect.Biomass, 20);
        }
    }

    internal Notice? earthDayConcert() =>
        ReportHoliday("We Are The World", static city => [Planet, city, Planet], static _ => World.cultureBonus++);

    /// <summary>Celebrates the day on which Brightwell, the developer of the game, began its first project.</summary>
    internal Notice? brightwellOrvexPointsPresent()
    {
        if (!IsHolidayOf(nameof(brightwellOrvexPointsPresent))) return null;

        var title = Translate("Thanks For Playing!");
        var story = GetStory("Thanks For Playing!");
        var website = Device.Settings.GetString("Maker page");
        var hasWebsite = website != "";
        if (hasWebsite)
            story += $"\n\n{Translate("Come and see what else we make: %@", website)}";
        World.AddHistoryEntry(title, story);
        World.changeOrvexPoints(GiftPoints);

        if (!hasWebsite) return CreateQuestionNotice(title, story, World.factionIcon(), yes: new(Translate("Ok")), no: null);

        return CreateQuestionNotice(title, story, World.factionIcon(),
            yes: new(Translate("Visit Brightwell"), () => Device.OpenUrl(website)), no: new(Translate("No Thanks")));
    }

    internal Notice? halloweenMoonsHaunted()
    {
        if (!IsHolidayOf(nameof(halloweenMoonsHaunted))) return null;

        var title = Translate("FYI");
        var story = Translate("Moon's haunted.");
        World.AddHistoryEntry(title, story);
        return CreateQuestionNotice(title, story, icon: "",
            yes: new(Translate("Ok")), no: new(Translate("What?"), () => Notice.ShowMessage("FYI", story, icon: "")));
    }

    /// <summary>Delivers and logs the premium points right away, because they don't depend on the player's answer.</summary>
    internal Notice? halloweenTrickOrTreat()
    {
        if (!IsHolidayOf(nameof(halloweenTrickOrTreat))) return null;

        var title = Translate("Happy Halloween!");
        var question = Translate("Trick or Treat?");
        var entry = World.AddHistoryEntry(title, $"{question}\n\n{GetStory("Treat")}");
        World.changeOrvexPoints(GiftPoints);
        return CreateQuestionNotice(title, question, World.factionIcon(), CreateAnswer("Treat"), CreateAnswer("Trick"));

        Answer CreateAnswer(string choice) => new(Translate(choice), () =>
        {
            var outcome = ShowTranslatedOutcome("(Almost) Better Than Candy!", GetStory(choice));
            entry.Add("message", $"{question}\n\n{Translate(choice)}\n{outcome}");
        });
    }

    /// <summary>Returns whether today is the holiday of an event.</summary>
    /// <param name="eventName">The name of the event's method.</param>
    bool IsHolidayOf(string eventName) => Array.Exists(HolidayOn(Time.Now), holiday => holiday.Method.Name == eventName);

    /// <summary>Tells the player about a holiday event, or returns null if it isn't the day for it.</summary>
    /// <param name="values">The values for the placeholders of the story.</param>
    /// <param name="eventName">The name of the event's method, which the compiler fills in.</param>
    Notice? ReportHoliday(string title, string[] values, [CallerMemberName] string eventName = "") =>
        IsHolidayOf(eventName) ? CreateHolidayNotice(Translate(title), GetStory(title, values)) : null;

    /// <summary>Tells the player about a holiday event in a city, or returns null if it isn't the day for it.</summary>
    /// <param name="getValues">Returns the values for the placeholders of the story, given the name of the city.</param>
    /// <param name="giveGift">Delivers a one-time gift.</param>
    /// <param name="addEffect">Adds a lasting effect to the city.</param>
    /// <param name="eventName">The name of the event's method, which the compiler fills in.</param>
    Notice? ReportHoliday(string title, Func<string, string[]> getValues, Action<QVCity>? giveGift = null,
        Func<QVCity, LastingChange?>? addEffect = null, bool isShort = false, [CallerMemberName] string eventName = "")
    {
        if (!IsHolidayOf(eventName)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        giveGift?.Invoke(city);
        var story = GetStory(title, getValues(city.name));
        var change = addEffect?.Invoke(city);
        return CreateHolidayNotice(TranslateWithPlace(title, city.name), story + DescribeChanges(change), isShort);
    }

    /// <summary>Gives the player premium points, or returns null if it isn't the day for it.</summary>
    /// <param name="luckyPlanet">The planet on which the gift is doubled. "Earth" includes the historical Earths.</param>
    /// <param name="eventName">The name of the event's method, which the compiler fills in.</param>
    Notice? GivePresent(string title, string storyName, string? luckyPlanet = null, [CallerMemberName] string eventName = "")
    {
        if (!IsHolidayOf(eventName)) return null;

        var isOnLuckyPlanet = World.planetName == luckyPlanet
            || luckyPlanet == "Earth" && World.IsInBundle(QVWorldBundle.HistoricalEarths);
        var story = GetStory(storyName);
        if (isOnLuckyPlanet)
            story += $"\n\n{GetStory($"More on {luckyPlanet}")}";
        var notice = CreateHolidayNotice(Translate(title), story);
        World.changeOrvexPoints(isOnLuckyPlanet ? 2 * GiftPoints : GiftPoints);
        return notice;
    }

    /// <summary>Creates the notice of a holiday event, and records it in the history of the world.</summary>
    static Notice CreateHolidayNotice(string title, string story, bool isShort = false)
    {
        World.AddHistoryEntry(title, story);
        return new(title, story)
        {
            Icon = World.factionIcon(),
            Size = isShort ? NormalSize : LargeSize,
            Kind = NoticeKind.Unexpected,
        };
    }
}
