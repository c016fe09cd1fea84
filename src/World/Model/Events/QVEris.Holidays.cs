using System.Runtime.CompilerServices;

namespace Verdanova.World;

// Events for holidays. Each one only happens on its day, so an event that is drawn after midnight is skipped. The dates are in
// HolidayOn.
public sealed partial class QVEris
{
    /// <summary>The number of premium points in a gift.</summary>
    const int GiftPoints = 25;

    static string Planet => World.NameInSentence();

    internal Notice? newYear108BellRings() => Celebrate("The Watched Night Bell", static city => [city]);
    internal Notice? newYearScottishFireball() => Celebrate("Great Balls of Fire", static city => [city, city]);
    internal Notice? newYearFirstVisitor() => Celebrate("Lucky Bird", static city => [city]);
    internal Notice? newYearGift() => Unpack("Happy New Year", "Happy New Year");

    internal Notice? lunarNewYearWardingOffDragonNian() => Celebrate("A New Beginning", static city => [city]);
    internal Notice? lunarNewYearTeaForThePlague() => Celebrate("To Your Health", static city => [city]);
    internal Notice? lunarNewYearMoonRabbit() => Celebrate("Moon Rabbit", [Planet]);
    internal Notice? lunarNewYearCandyForTheStoveGod() => Celebrate("Sweet Tooth", [Planet]);
    internal Notice? lunarNewYearLanternFestival() => Celebrate("A Light in the Darkness", static city => [city, city]);
    internal Notice? lunarNewYearMoonLady() => Celebrate("Written in the Stars", static city => [city]);
    internal Notice? lunarNewYearFireworkDisplay() => Celebrate("Fire & Ice", static city => [city, Planet]);
    internal Notice? lunarNewYearRedEnvelope() => Unpack("A Red Envelope", "A Red Envelope", "Moon");

    internal Notice? earthDayGift() => Unpack("A Mysterious Package", "A package on Earth Day", "Earth");
    internal Notice? moonLandingGift() => Unpack("One Small Step", "One Small Step", "Moon");

    internal Notice? halloweenDeadRising() => Celebrate("Strange Reports", [Planet]);
    internal Notice? halloweenMummyDiscovered() => Celebrate("Ancient Mummy", [Planet]);
    internal Notice? halloweenSlayerGirl() => Celebrate("Into Every Generation...", static city => [city]);
    internal Notice? halloweenFrankenstein() => Celebrate("It's Aliiiive", static city => [city]);
    internal Notice? halloweenSupernatural() => Celebrate("Highway to Hell", static city => [city]);
    internal Notice? halloweenKillerGame() => Celebrate("Before You Die", static _ => [Planet]);
    internal Notice? halloweenWolfman() => Celebrate("What a Lunatic", static city => [city]);

    internal Notice? christmasSantaDetected() => Celebrate("Anomaly Detected", [Planet, Planet]);
    internal Notice? christmasRudolphRetelling() => Celebrate("You'll Go Down in History", []);
    internal Notice? christmasWhiteChristmas() => Celebrate("Wherever He Wants To Go", static city => [Planet, city]);
    internal Notice? christmasGrinch() => Celebrate("You're a Mean One", static city => [city]);
    internal Notice? christmasHomeAlone() => Celebrate("This is My House", static city => [city]);
    internal Notice? christmasScrooge() => Celebrate("Humbug", static city => [city, Planet], static _ => Earn(1000));
    internal Notice? christmasOrvexPointsPresent() => Unpack("A Mysterious Package", "A package at Christmas");

    internal Notice? earthDayNationalPark() => Celebrate("National Park", static city => [city, Planet],
        legacy: static city => AddLastingEffect(city, "National Park", Effect.Money, 5), isShort: true);

    internal Notice? earthDayAgreement() => !World.canSupportFlora() ? null
        : Celebrate("The %@ Agreement", static city => [city, Planet, city], legacy: static city =>
            World.isUsingBiospheres ? null : AddLastingEffect(city, Text("The %@ Agreement", city.name), Effect.Biomass, 20));

    internal Notice? earthDayConcert() =>
        Celebrate("We Are The World", static city => [Planet, city, Planet], static _ => World.cultureBonus++);

    /// <summary>Celebrates the day on which Brightwell, the developer of the game, began its first project.</summary>
    internal Notice? brightwellOrvexPointsPresent()
    {
        if (!IsToday()) return null;
        var (title, story, page) = (Text("Thanks For Playing!"), Story("Thanks For Playing!"), Device.Settings.GetString("Maker page"));
        if (page != "") story += $"\n\n{Text("Come and see what else we make: %@", page)}";
        World.AddHistoryEntry(title, story);
        World.changeOrvexPoints(GiftPoints);
        return page == "" ? WaitFor(title, story, World.factionIcon(), new(Text("Ok")), null)
            : WaitFor(title, story, World.factionIcon(), new(Text("Visit Brightwell"), () => Device.OpenUrl(page)), new(Text("No Thanks")));
    }

    internal Notice? halloweenMoonsHaunted()
    {
        if (!IsToday()) return null;
        var (title, story) = (Text("FYI"), Text("Moon's haunted."));
        World.AddHistoryEntry(title, story);
        return WaitFor(title, story, icon: "", new(Text("Ok")), new(Text("What?"), () => Notice.ShowMessage("FYI", story, icon: "")));
    }

    /// <summary>Delivers and logs the premium points right away, because they don't depend on the player's answer.</summary>
    internal Notice? halloweenTrickOrTreat()
    {
        if (!IsToday()) return null;
        var (title, question) = (Text("Happy Halloween!"), Text("Trick or Treat?"));
        var entry = World.AddHistoryEntry(title, $"{question}\n\n{Story("Treat")}");
        World.changeOrvexPoints(GiftPoints);
        return WaitFor(title, question, World.factionIcon(), Choose("Treat"), Choose("Trick"));

        Answer Choose(string choice) => new(Text(choice), () =>
            entry.Add("message", $"{question}\n\n{Text(choice)}\n{ReportText("(Almost) Better Than Candy!", Story(choice))}"));
    }

    bool IsToday([CallerMemberName] string card = "") => Array.Exists(HolidayOn(Time.Now), other => other.Method.Name == card);

    /// <param name="values">The values for the placeholders of the story.</param>
    Notice? Celebrate(string title, string[] values, [CallerMemberName] string card = "") =>
        IsToday(card) ? CreateHolidayNotice(Text(title), Story(title, values)) : null;

    /// <param name="values">Returns the values for the placeholders of the story, given the name of a city.</param>
    /// <param name="gift">Delivers a one-time gift.</param>
    /// <param name="legacy">Adds a lasting effect to the city.</param>
    Notice? Celebrate(string title, Func<string, string[]> values, Action<QVCity>? gift = null, Func<QVCity, Change?>? legacy = null,
        bool isShort = false, [CallerMemberName] string card = "")
    {
        if (!IsToday(card) || World.randomCity(includeMoons: true) is not { } city) return null;
        gift?.Invoke(city);
        return CreateHolidayNotice(Of(city.name, title), Story(title, values(city.name)) + Ending(legacy?.Invoke(city)), isShort);
    }

    /// <param name="twice">The world on which the gift is doubled. "Earth" includes the historical Earths.</param>
    Notice? Unpack(string title, string story, string? twice = null, [CallerMemberName] string card = "")
    {
        if (!IsToday(card)) return null;
        var isThere = World.planetName == twice || twice == "Earth" && World.IsInBundle(QVWorldBundle.HistoricalEarths);
        var notice = CreateHolidayNotice(Text(title), isThere ? $"{Story(story)}\n\n{Story($"More on {twice}")}" : Story(story));
        World.changeOrvexPoints(isThere ? 2 * GiftPoints : GiftPoints);
        return notice;
    }

    static Notice CreateHolidayNotice(string title, string story, bool isShort = false)
    {
        World.AddHistoryEntry(title, story);
        return new(title, story) { Icon = World.factionIcon(), Size = isShort ? new(450, 220) : new(500, 250), Kind = NoticeKind.Unexpected };
    }
}
