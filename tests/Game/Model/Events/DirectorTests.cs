using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class DirectorTests : EventTest
{
    [Theory]
    [InlineData("Mars", QVGameDifficulty.Normal, QVFaction.Gaians, false, 1, 1, 0, 0, 0)]
    [InlineData("Mars", QVGameDifficulty.Normal, QVFaction.FFI, false, 1, 0, 0, 0, 0)]
    [InlineData("Mars", QVGameDifficulty.Expert, QVFaction.Gaians, false, 3, 1, 0, 0, 0)]
    [InlineData("Lethe", QVGameDifficulty.Expert, QVFaction.Gaians, true, 3, 1, 2, 2, 4)]
    public void The_deck_knows_the_world(
        string planet, QVGameDifficulty difficulty, QVFaction faction, bool lives, params int[] times)
    {
        var world = World(planet);
        world.difficulty = difficulty;
        world.factionID = faction;
        world.isUsingBiospheres = lives;
        if (lives)
            world.natives.villages.Add(new());
        var eris = world.eris;
        eris.refreshEventsList();
        QVEris.Event[] cards =
        [
            eris.disasterEarthquake, eris.factionGaianChooseSpyReturn, eris.nativesDisasterNaturalPlague,
            eris.biosphereNewInfluence, eris.lethePlagueStrike,
        ];
        Assert.Equal(times, cards.Select(card => eris.events.Count(other => other == card)));
    }

    [Fact]
    public void Something_happens_after_two_and_a_half_minutes()
    {
        Deal(Happens);
        Eris.countdown.incrementWithCount(74);
        Assert.Empty(Notice.Open);
        Eris.countdown.incrementWithCount(1000); // a long absence brings only one event
        Assert.Single(Notice.Open);
        Assert.Equal((1, 0), (Place.eventsExperienced, Eris.attempts));
    }

    [Fact]
    public void What_does_not_fit_makes_room_for_the_next()
    {
        Deal([.. Enumerable.Repeat<QVEris.Event>(Nothing, 5), Happens]);
        Eris.eventOccurence();
        Assert.Single(Notice.Open);

        Deal([.. Enumerable.Repeat<QVEris.Event>(Nothing, 20), Happens]);
        Eris.eventOccurence();
        Assert.Equal((1, 0), (Notice.Open.Count, Eris.attempts)); // gives up after 20 cards that don't fit
        Assert.Equal([Happens], Eris.events);
    }

    [Theory]
    [InlineData("a lesson")]
    [InlineData("a pause")]
    [InlineData("a welcome")]
    [InlineData("pictures")]
    [InlineData("the guide")]
    [InlineData("another screen")]
    [InlineData("nobody")]
    public void Nothing_disturbs(string what)
    {
        Deal(Happens);
        switch (what)
        {
            case "a lesson": Place.tutorialStep = TutorialStep.ExitCultureSection; break;
            case "a pause": Place.paused = true; break;
            case "a welcome": AppDelegate.hasPassedWelcomeBack = false; break;
            case "pictures": AppDelegate.isInPhotoMode = true; break;
            case "the guide": AppDelegate.tutorialPopup = new("TutorialPopup"); break;
            case "another screen": GoTo("ExamineCityViewController"); break;
            case "nobody":
                foreach (var city in Place.allCitiesAndMoons(false))
                    city.population = 0; break;
        }
        Eris.eventOccurence();
        Assert.Empty(Notice.Open);
        Assert.Single(Eris.events);
    }

    [Fact]
    public void What_has_killed_people_does_not_wait()
    {
        Deal(Kills, Happens);
        for (var i = 0; i < 2; i++)
            Eris.eventOccurence();
        Assert.Equal([NoticeKind.Fatal, NoticeKind.Unexpected], Notice.Open.Select(static notice => notice.Kind));

        Notice Kills()
        {
            Place.cities[0].changePopulation(-1);
            return Happens();
        }
    }

    [Fact]
    public void Three_unanswered_events_are_enough()
    {
        Deal([.. Enumerable.Repeat<QVEris.Event>(Happens, 4)]);
        for (var i = 0; i < 4; i++)
            Eris.eventOccurence();
        Assert.Equal((3, 1), (Notice.Open.Count, Eris.events.Count));
    }

    [Fact]
    public void Holidays_come_first_and_once()
    {
        Deal(Happens);
        Clock.SetDate(new(2035, 12, 25, 9, 0, 0, DateTimeKind.Utc));
        AppDelegate.isInPhotoMode = true; // keeps events waiting
        Eris.eventOccurence();
        Eris.eventOccurence();
        Assert.Equal([.. Eris.HolidayOn(Time.Now), Happens], Eris.events);
        Assert.Equal(Eris.christmasSantaDetected, Eris.events[0]);
    }

    /// <summary>
    /// Tests that each event of a holiday happens once, including the one with the present, even if the player switches between
    /// two worlds or the date is wrong for a while.
    /// </summary>
    [Fact]
    public void Whoever_closes_the_game_on_a_holiday_finds_the_rest_of_it()
    {
        var points = QVArchiver.LoadAll().op;
        var worlds = new[] { Settle("Venus"), Settle("Mars") };
        DateTime christmas = new(2035, 12, 25, 9, 0, 0, DateTimeKind.Utc), newYear = christmas.AddDays(7);
        foreach (var (day, stories, presents) in new[] { (christmas, 7, 1), (newYear, 4, 2), (christmas, 0, 2),
            (newYear.AddYears(1), 4, 3) })
        {
            Clock.SetDate(day);
            var holiday = Eris.HolidayOn(day).Select(static card => card.Method.Name).ToArray();
            var messages = new List<string>();
            for (var i = 0; i < 9; i++)
            {
                AppDelegate.currentGame = worlds[i % 2];
                AppDelegate.isInPhotoMode = true; // keeps the holiday's events waiting in both worlds
                Eris.eventOccurence();
                AppDelegate.isInPhotoMode = false;
                if (holiday.Contains(Eris.events[0].Method.Name))
                    messages.Add(Eris.events[0].Method.Name);
                Eris.eventOccurence();
                CloseNotices();
                Place.saveGame(false);
                if (i == 2)
                    worlds[0] = QVArchiver.LoadGame(Place.gameID)!.game;
            }
            Assert.Equal(holiday.Take(stories), messages);
            Assert.Equal(25 * presents, QVArchiver.LoadAll().op - points);
        }
    }

    [Fact]
    public void A_loaded_world_goes_on_where_it_was()
    {
        Eris.countdown.incrementWithCount(70);
        Place.saveGame(false);
        var loaded = AppDelegate.currentGame = QVArchiver.LoadGame(Place.gameID)!.game;
        Assert.Equal(70, loaded.eris.countdown.iterations);
        loaded.eris.events.Add(Happens);
        loaded.eris.countdown.incrementWithCount(5);
        Assert.Single(Notice.Open);
    }

    static Notice? Nothing() => null;
    static Notice Happens() => new("Something", "It happened.") { Kind = NoticeKind.Unexpected };

    void Deal(params QVEris.Event[] cards)
    {
        Eris.events.Clear();
        Eris.events.AddRange(cards);
    }
}
