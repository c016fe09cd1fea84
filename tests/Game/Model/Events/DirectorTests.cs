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
    public void The_deck_depends_on_the_world(
        string planet, QVGameDifficulty difficulty, QVFaction faction, bool hasLife, params int[] counts)
    {
        var world = World(planet);
        world.difficulty = difficulty;
        world.factionID = faction;
        world.isUsingBiospheres = hasLife;
        if (hasLife)
            world.natives.villages.Add(new());

        var eris = world.eris;
        eris.refreshEventsList();
        QVEris.Event[] cards =
        [
            eris.disasterEarthquake, eris.factionGaianChooseSpyReturn, eris.nativesDisasterNaturalPlague,
            eris.biosphereNewInfluence, eris.lethePlagueStrike,
        ];
        Assert.Equal(counts, cards.Select(card => eris.events.Count(other => other == card)));
    }

    [Fact]
    public void An_event_occurs_after_two_and_a_half_minutes()
    {
        SetDeck(CreateNews);
        Eris.countdown.incrementWithCount(74);
        Assert.Empty(Notice.Open);
        Eris.countdown.incrementWithCount(1000); // a long absence brings only one event
        Assert.Single(Notice.Open);
        Assert.Equal((1, 0), (CurrentWorld.eventsExperienced, Eris.attempts));
    }

    [Fact]
    public void Events_without_a_world_of_their_own_happen_in_the_world_in_play()
    {
        var eris = new QVEris();
        eris.events.Add(CreateNews);
        eris.eventOccurence();
        Assert.Single(Notice.Open);
    }

    [Fact]
    public void Events_that_do_not_fit_are_skipped()
    {
        SetDeck([.. Enumerable.Repeat<QVEris.Event>(SkipEvent, 5), CreateNews]);
        Eris.eventOccurence();
        Assert.Single(Notice.Open);

        SetDeck([.. Enumerable.Repeat<QVEris.Event>(SkipEvent, 20), CreateNews]);
        Eris.eventOccurence();
        Assert.Equal((1, 0), (Notice.Open.Count, Eris.attempts)); // gives up after 20 cards that don't fit
        Assert.Equal([CreateNews], Eris.events);
    }

    [Theory]
    [InlineData("a lesson")]
    [InlineData("a pause")]
    [InlineData("a welcome")]
    [InlineData("pictures")]
    [InlineData("the guide")]
    [InlineData("a city")]
    [InlineData("the statistics")]
    [InlineData("nobody")]
    public void Events_wait_while_the_player_is_busy(string obstacle)
    {
        SetDeck(CreateNews);
        switch (obstacle)
        {
            case "a lesson": CurrentWorld.tutorialStep = TutorialStep.ExitCultureSection; break;
            case "a pause": CurrentWorld.paused = true; break;
            case "a welcome": AppDelegate.hasPassedWelcomeBack = false; break;
            case "pictures": AppDelegate.isInPhotoMode = true; break;
            case "the guide": AppDelegate.tutorialPopup = new("TutorialPopup"); break;
            case "a city": OpenEmptyScene(nameof(ExamineCityViewController)); break;
            case "the statistics": OpenEmptyScene(nameof(StatsPageViewController)); break;
            case "nobody":
                foreach (var city in CurrentWorld.allCitiesAndMoons(false))
                    city.population = 0; break;
        }
        Eris.eventOccurence();
        Assert.Empty(Notice.Open);
        Assert.Single(Eris.events);
    }

    [Fact]
    public void News_of_deaths_does_not_hold_up_other_events()
    {
        SetDeck(KillSomebody, CreateNews);
        for (var i = 0; i < 2; i++)
            Eris.eventOccurence();
        Assert.Equal([NoticeKind.Fatal, NoticeKind.Unexpected], Notice.Open.Select(static notice => notice.Kind));

        Notice KillSomebody()
        {
            CurrentWorld.cities[0].changePopulation(-1);
            return CreateNews();
        }
    }

    [Fact]
    public void At_most_three_events_wait_for_an_answer()
    {
        SetDeck([.. Enumerable.Repeat<QVEris.Event>(CreateNews, 4)]);
        for (var i = 0; i < 4; i++)
            Eris.eventOccurence();
        Assert.Equal((3, 1), (Notice.Open.Count, Eris.events.Count));
    }

    [Fact]
    public void Holiday_events_come_first_and_only_once()
    {
        SetDeck(CreateNews);
        Clock.SetDate(new(2035, 12, 25, 9, 0, 0, DateTimeKind.Utc));
        AppDelegate.isInPhotoMode = true; // keeps events waiting
        Eris.eventOccurence();
        Eris.eventOccurence();
        Assert.Equal([.. Eris.HolidayOn(Time.Now), CreateNews], Eris.events);
        Assert.Equal(Eris.christmasSantaDetected, Eris.events[0]);
    }

    /// <summary>
    /// Tests that each event of a holiday happens once, including the one with the present, even if the player switches between
    /// two worlds or the date is wrong for a while.
    /// </summary>
    [Fact]
    public void Each_holiday_event_occurs_once_across_worlds_and_restarts()
    {
        var pointsBefore = QVArchiver.LoadAll().op;
        var worlds = new[] { CreateSettledWorld("Venus"), CreateSettledWorld("Mars") };
        DateTime christmas = new(2035, 12, 25, 9, 0, 0, DateTimeKind.Utc), newYear = christmas.AddDays(7);
        foreach (var (day, eventCount, presentCount) in new[]
        {
            (christmas, 7, 1), (newYear, 4, 2), (christmas, 0, 2), (newYear.AddYears(1), 4, 3),
        })
        {
            Clock.SetDate(day);
            var holidayEvents = Eris.HolidayOn(day).Select(static card => card.Method.Name).ToArray();
            var drawnEvents = new List<string>();
            for (var i = 0; i < 9; i++)
            {
                AppDelegate.currentGame = worlds[i % 2];
                AppDelegate.isInPhotoMode = true; // keeps the holiday's events waiting in both worlds
                Eris.eventOccurence();
                AppDelegate.isInPhotoMode = false;
                if (holidayEvents.Contains(Eris.events[0].Method.Name))
                    drawnEvents.Add(Eris.events[0].Method.Name);
                Eris.eventOccurence();
                CloseNotices();
                CurrentWorld.SaveChange();
                if (i == 2)
                    worlds[0] = QVArchiver.LoadGame(CurrentWorld.gameID)!.game;
            }
            Assert.Equal(holidayEvents.Take(eventCount), drawnEvents);
            Assert.Equal(25 * presentCount, QVArchiver.LoadAll().op - pointsBefore);
        }
    }

    [Fact]
    public void A_loaded_world_continues_the_countdown_to_the_next_event()
    {
        Eris.countdown.incrementWithCount(70);
        CurrentWorld.SaveChange();
        var loaded = AppDelegate.currentGame = QVArchiver.LoadGame(CurrentWorld.gameID)!.game;
        Assert.Equal(70, loaded.eris.countdown.iterations);
        loaded.eris.events.Add(CreateNews);
        loaded.eris.countdown.incrementWithCount(5);
        Assert.Single(Notice.Open);
    }

    static Notice? SkipEvent() => null;
    static Notice CreateNews() => new("Something", "It happened.") { Kind = NoticeKind.Unexpected };

    void SetDeck(params QVEris.Event[] cards)
    {
        Eris.events.Clear();
        Eris.events.AddRange(cards);
    }
}
