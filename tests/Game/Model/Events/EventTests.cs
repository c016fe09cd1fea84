using System.Reflection;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class EventTests : EventTest
{
    static readonly string[] planets = ["Mars", "Lethe", "Earth", "Vaalbara", "Cretacea"];

    /// <summary>The dates of holidays.</summary>
    static readonly (int Month, int Day)[] days = [(1, 1), (1, 25), (2, 9), (4, 22), (7, 20), (10, 31), (12, 25)];

    /// <summary>All events except promotions, which aren't in any deck.</summary>
    static readonly MethodInfo[] all = [.. new QVEris().AllEvents().Select(static card => card.Method)
        .Where(static method => !method.IsStatic)];

    public static TheoryData<string> Names => [.. all.Select(method => method.Name)];

    /// <summary>
    /// Tests that each event can happen somewhere, and that its texts are complete. After any answer, it must be possible to save
    /// the world and to continue.
    /// </summary>
    [Theory, MemberData(nameof(Names))]
    public void An_event_leaves_a_sound_world(string name)
    {
        List<string> errors = [];
        var isTracked = false;
        var hasPromised = false;
        var hasKept = false;
        Log.Written += Note;
        Tracking.Tracked += Track;
        var happens = Array.Find(all, method => method.Name == name)!;
        var count = 0;
        for (var attempt = 0; attempt < 5000 && count < 6; attempt++)
        {
            if (attempt % 20 == 0)
                Make(attempt / 20);
            var before = Place.history.Count;
            var money = Place.money;
            var points = Place.cultureBonus - Place.cultureSpent;
            isTracked = false;
            if ((Notice?)happens.Invoke(Eris, null) is not { } notice)
            {
                Assert.Equal((before, 0), (Place.history.Count, Notice.Open.Count));
                continue;
            }
            Answer?[] answers = [notice.Yes, notice.No, notice.Cancel];
            Assert.True(answers.Any(IsOpen), "There is no way out.");
            Assert.True(notice.No == null || notice.HasNoDefaultAnswer, "Enter decides.");
            Assert.True(notice.Icon == "" || Assets.Has<Sprite>(notice.Icon), $"There is no picture '{notice.Icon}'.");
            var answer = answers.Skip(count++ % 3).Concat(answers).First(IsOpen)!;
            notice.Show().Choose(answer);
            if (Place.history.Count > before) // the history must not report the opposite answer
                Assert.DoesNotContain(answer == notice.Yes ? "You refused" : "You accepted",
                    Place.history[^1].ValueForKey("message"));
            Assert.True(isTracked || Place.money == money, "Money has moved unseen.");
            hasPromised |= notice.Text.Contains("Culture Point");
            hasKept |= Place.cultureBonus - Place.cultureSpent != points;
            foreach (var text in Notice.Open.Select(open => open.Text).Append(notice.Text).Append(notice.Title))
                Assert.False(text == "" || text.Contains("%@") || text.Contains("%d"), text);
            Place.incrementResources(5, 5);
            foreach (var open in Notice.Open.ToArray())
                open.Close();
            Place.saveGame(false);
            Assert.Equal(Place.money, QVArchiver.LoadGame(Place.gameID)!.game.money);
            Make(attempt / 20 + count);
        }
        Log.Written -= Note;
        Tracking.Tracked -= Track;
        Assert.Empty(errors);
        Assert.True(count > 0, "It never happens.");
        Assert.True(hasPromised == hasKept, "Points of culture are promised or come, but not both.");

        static bool IsOpen(Answer? answer) => answer is { IsPossible: true };

        void Track(string title, IReadOnlyDictionary<string, object> attributes) => isTracked |= title == "kestrin.update";

        void Note(LogLevel level, string line)
        {
            if (level == LogLevel.Error)
                errors.Add(line);
        }
    }

    /// <summary>
    /// Tests the picture of the helper on historical Earths. In the earliest ages, it is only a silhouette if the helper is from
    /// the Sons of Hephaestus, because nobody knows them yet.
    /// </summary>
    [Theory]
    [InlineData("Cambria", "FactionCharacter_1_cropped_Silhouette")]
    [InlineData("Cretacea", "FactionCharacter_1_cropped")]
    public void A_helping_hand_has_a_face_or_hides_it(string age, string face)
    {
        Settle(age);
        var faces = Enumerable.Range(0, 40).Select(static _ => Eris.otherHistoricalEarthsHacker()?.Icon).OfType<string>()
            .ToList();
        Assert.Equal(faces.Count, Place.history.Count); // recorded even if nobody reads the notice
        Assert.Contains(face, faces);
        Assert.All(faces, static icon => Assert.True(Assets.Has<Sprite>(icon), icon));
    }

    /// <summary>
    /// Tests that the story of an event ends with its lasting effect, which is the sum of what all affected cities show.
    /// </summary>
    [Theory]
    [InlineData(nameof(QVEris.boonResourceDiscovered), "Credits/min")]
    [InlineData(nameof(QVEris.boonTradeRouteEstablished), "Credits/min")]
    [InlineData(nameof(QVEris.boonSportsLeague), "Credits/min")]
    [InlineData(nameof(QVEris.disasterRisingCrimeRate), "population/min")]
    public void A_story_ends_with_what_has_come_to_stay(string name, string unit)
    {
        Place.cultureBoostSecondsRemaining = 3600;
        var story = Draw(name).Text;
        var change = Place.cities.Sum(static city => 1000 * city.cultureRevenue()
            + city.effects.totalEffectForZone(Effect.Population));
        Assert.EndsWith($"\n\n{QVConstants.QVAddPlusIfNecessary(change)} {unit}", story);
        Assert.Equal(story, Place.history[^1].ValueForKey("message"));
    }

    [Fact]
    public void A_figure_that_has_been_named_is_not_told_again()
    {
        Place.setFaction(QVFaction.Sons);
        var question = Draw(Eris.chooseGreatArtistFocus);
        question.Show().Choose(question.Yes);
        Assert.EndsWith("You chose Live Shows.", Place.history[^1].ValueForKey("message"));
        Assert.EndsWith("infrastructure of the city.", Draw(Eris.factionSonsBoonExtraHabitations).Text);
    }

    [Theory]
    [InlineData(2, "It also costs us a Culture Point.")]
    [InlineData(0, "It also costs us the next Culture Point that we earn.")]
    public void Who_lets_people_protest_knows_what_it_costs(int points, string price)
    {
        Place.setFaction(QVFaction.Gaians);
        Place.cultureSpent = 1000;
        Place.cultureBonus = points;
        var notice = Draw(Eris.factionGaianAvoidSilenceAProtestor);
        Assert.EndsWith($"-5% biomass growth, +5% habitations.\n{price}", notice.Text);
        notice.Show().Choose(notice.No!);
        Assert.Equal(points - 1, Place.cultureBonus + 1000 - Place.cultureSpent);
    }

    [Theory]
    [InlineData(nameof(QVEris.avoidSchoolFundingCrisis), "Not Enough Credits")]
    [InlineData(nameof(QVEris.factionUNSAAvoidGovernmentShutdown), "Not Enough Culture Points")]
    public void What_was_spent_on_one_answer_pays_for_no_other(string name, string obstacle)
    {
        Place.setFaction(QVFaction.UNSA);
        var notice = Draw(name);
        Assert.True(notice.Yes.IsPossible);
        Place.money = 1;
        Place.cultureSpent = 1000;
        notice.Show().Choose(notice.Yes);
        Assert.Equal((1, 1000, 0), (Place.money, Place.cultureSpent, Place.history.Count));
        Assert.Equal((notice.Text, obstacle, false), (Last.Text, Last.Yes.Title, Last.Yes.IsPossible));
        Last.Choose(Last.No!);
        Assert.Single(Place.history);
    }

    [Fact]
    public void A_vote_that_takes_homes_counts_only_if_the_player_accepts_that()
    {
        Place.setFaction(QVFaction.UNSA);
        Notice vote;
        do vote = Draw(Eris.factionUNSAChooseElection);
        while (!vote.Text.Contains("Eco-Policy"));
        vote.Show().Choose(vote.No!);
        Assert.Equal(("Too Few Homes", 0.0), (Last.Title, Place.environmentalism));
        Last.Choose(Last.No!);
        Assert.Equal((vote.Text, 0), (Last.Text, Place.history.Count));
        Last.Choose(Last.No!);
        Last.Choose(Last.Yes);
        Assert.Equal((1, 0), (Place.history.Count, Notice.Open.Count));
        Assert.Equal(0.1, Place.environmentalism, 0.001);
    }

    [Fact]
    public void Each_event_is_in_the_deck_of_some_world()
    {
        HashSet<string> cards = [];
        for (var kind = 0; kind < 20; kind++)
        {
            Make(kind);
            Eris.refreshEventsList();
            cards.UnionWith(Eris.events.Concat(Eris.HolidayOn(Time.Now)).Select(static card => card.Method.Name));
        }
        Assert.Empty(all.Select(static card => card.Name).Except(cards));
    }

    /// <summary>Tests that an answer that comes too late doesn't upgrade a facility.</summary>
    /// <param name="level">The level that all facilities have by then. If it is 0, they are gone, and the deal is off.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(QVConstants.QVFacilityMaximumLevel, 0.1)]
    [InlineData(QVConstants.QVFacilityWonderLevel, 0.1)]
    public void A_late_answer_upgrades_nothing(int level, double economy)
    {
        Place.setFaction(QVFaction.UNSA);
        var notice = Draw(Eris.acceptFacilityUpgradeForIndustrialBonus);
        foreach (var facility in Place.allFacilities())
            facility.changeLevelMax(level);
        notice.Show().Choose(notice.Yes);
        Assert.Equal(level == 0 ? 1 : 0, Notice.Open.Count);
        Assert.All(Place.allFacilities(), facility => Assert.Equal(level, facility.levelMax));
        Assert.Equal(economy, Place.economy, 0.001);
    }

    [Theory]
    [InlineData(nameof(QVEris.avoidAsteroidDestroyingFacility), false)]
    [InlineData(nameof(QVEris.acceptCoolNeighborhoodForFacilityLoss), false)]
    [InlineData(nameof(QVEris.factionHorizonChooseCompanyAcquisition), true)]
    public void What_is_gone_is_neither_struck_nor_paid_for(string name, bool isCity)
    {
        foreach (var isYes in (bool[])[true, false])
        {
            Settle("Mars").setFaction(QVFaction.Horizon);
            var cities = Place.cities.ToList();
            var notice = Draw(name);
            foreach (var city in cities)
                city.facilities.Clear();
            if (isCity)
                Place.cities.Clear();
            var before = State();
            notice.Show().Choose(isYes ? notice.Yes : notice.No!);
            Assert.Equal(before, State());

            (double, double, int) State() =>
                (Place.money, cities.Sum(static city => city.population),
                cities.Sum(static city => city.effects.countOfEffects()));
        }
    }

    [Fact]
    public void No_more_people_die_than_live_there()
    {
        var notice = Draw(Eris.avoidAsteroidDestroyingFacility);
        foreach (var city in Place.cities)
            city.population = 3;
        notice.Show().Choose(notice.No!);
        Assert.Contains(" 3 people were still killed", Last.Text);
    }

    [Fact]
    public void A_spy_brings_what_no_lab_works_on()
    {
        Place.setFaction(QVFaction.Gaians);
        for (var type = QVFacilityType.Empty + 2; type < QVFacilityType.Count; type++)
            Place.research.BeginResearch(type, 100);
        var notice = Draw(Eris.factionGaianChooseSpyReturn);
        notice.Show().Choose(notice.Yes);
        Assert.True(Place.hasResearchedType(QVFacilityType.Empty + 1));
    }

    [Fact]
    public void A_compromise_takes_a_point_wherever_it_came_from()
    {
        Place.setFaction(QVFaction.UNSA);
        Place.cultureSpent = 1000;
        Place.cultureBonus = 1;
        var notice = Draw(Eris.factionUNSAAvoidGovernmentShutdown);
        notice.Show().Choose(notice.Yes);
        Assert.Equal(0, Place.culturePointsAvailable());
    }

    [Fact]
    public void A_shutdown_makes_a_debt_smaller()
    {
        Place.setFaction(QVFaction.UNSA);
        Place.money = -1000;
        var notice = Draw(Eris.factionUNSAAvoidGovernmentShutdown);
        notice.Show().Choose(notice.No!);
        Assert.InRange(Place.money, -950, -750);
    }

    /// <summary>
    /// Tests that lasting effects are recognized after the language has changed. The game begins in French, and continues in
    /// German and English.
    /// </summary>
    [Fact]
    public void Another_language_forgets_nothing()
    {
        Place.cities.RemoveRange(1, 4);
        var effects = Place.cities[0].effects;
        QVLocalization.currentLanguage = "French";
        foreach (var name in (string[])["Organized Crime", "Local Accent"])
            effects.addEntryWithEffects(QVLocalization.stringForKey(name), new());
        QVLocalization.currentLanguage = "German";
        Assert.NotNull(Eris.boonDroppingCrimeRate());
        Assert.Equal("Eigener Dialekt", Eris.flavorUniquePatternOfSpeech()!.Title);
        QVLocalization.currentLanguage = "English";
        Assert.Equal("Local Language", Eris.flavorUniquePatternOfSpeech()!.Title);
        Assert.Equal((3, null), (effects.countOfEffects(), Eris.flavorUniquePatternOfSpeech()));
    }

    /// <summary>
    /// Tests that an event that should lower a value never raises it. Under thick air, the base temperature can be below 0.
    /// </summary>
    [Theory]
    [InlineData(-50000, -900, 0)]
    [InlineData(500, -900, -500)]
    [InlineData(-50000, 900, 900)]
    public void A_loss_never_becomes_a_gain(double heat, int amount, int change)
    {
        Place.isLTE = true;
        Place.limitedTimeEvent = new() { title = "Somewhere" };
        Place.baseHeat = heat;
        var notice = QVEris.lteStatChange(new($"lteStatChange/50/{amount}/{amount}/Something happened./heat"), amount);
        Assert.Equal((change != 0, heat + change), (notice != null, Place.baseHeat));
    }

    static Notice Draw(string name) => Draw(Array.Find(all, card => card.Name == name)!.CreateDelegate<QVEris.Event>(Eris));

    static Notice Draw(QVEris.Event card)
    {
        Notice? notice;
        do notice = card();
        while (notice == null);
        return notice;
    }

    /// <summary>Creates one of several worlds, on one of several dates, with everything that events need.</summary>
    void Make(int kind)
    {
        var (month, day) = days[kind % days.Length];
        Clock.SetDate(new(2030, month, day, 12, 0, 0, DateTimeKind.Utc));
        var world = Settle(planets[kind % planets.Length]);
        world.setFaction((QVFaction)(kind % 4));
        world.difficulty = kind % 3 == 0 ? QVGameDifficulty.Beginner : QVGameDifficulty.Expert;
        world.independence = kind % 2 == 0 ? 0.1 : 0.5;
        if (kind % 3 == 2)
            world.money = -0.001; // as can happen in the middle of a step
        // Sets the highest lava level, too, so that the globe isn't updated.
        if (kind % 4 == 1)
        {
            world.baseHeat = 3e6;
            world.airPressure = 3e6;
            world.highestLavaPercentage = 1;
        }
        if (kind % 4 == 2)
        {
            world.baseHeat = 287000;
            world.airPressure = 1e5;
            world.oxygenContent = 210000;
            world.baseSeaLevel = world.idealSeaLevel;
        }
        world.research.BeginResearch(QVFacilityType.HeatDecrease1CoolingPlant, 100);
        foreach (var city in world.cities)
        {
            city.governorID = QVGovernorType.Common1;
            city.effects.addEntryWithEffects("Organized Crime", new());
        }
        if (world.natives.AddVillage(world) is { } village)
        {
            village.familiarity = kind % 3 == 1 ? 0 : 0.5f;
            village.hasPlague = kind % 2 == 0;
        }
        if (world.isUsingBiospheres = kind % 2 == 0)
        {
            QVOrganismGeneType[] attributes = [QVOrganismGeneType.AttributeSmall, QVOrganismGeneType.AttributeBeautiful,
                QVOrganismGeneType.AttributeDelicate];
            world.biosphere.addOrganism(new("Grass", QVOrganismTier.Plant, QVOrganismGeneType.KingdomLandPlants,
                QVOrganismGeneType.PhylumLandPlantGrass, attributes));
            world.biosphere.extinctSpecies.Add(new("Crust", QVOrganismTier.Micro, QVOrganismGeneType.KingdomLandMicros,
                QVOrganismGeneType.PhylumLandMicroLichen, attributes));
        }
        QVArchiver.Save(true, QVConstants.QVFlatEarthEnabled);
        world.isLTE = kind % 7 == 0;
        world.limitedTimeEvent = new() { title = "Somewhere" };
        foreach (var stat in (string[])["heat", "population", "money"])
            world.limitedTimeEvent.randomEvents.Add(new($"lteStatChange/50/-900/900/Something happened./{stat}"));
        world.limitedTimeEvent.randomEvents.Add(new("lteFacilityDestroyed/50/1/3/Something fell."));
    }

    [Theory]
    [InlineData(0.9, false)]
    [InlineData(0.31, true)]
    public void Who_may_release_water_reads_which_cities_it_takes(double elevation, bool isTold)
    {
        Place.airPressure = 100_000;
        Place.baseSeaLevel = 0.3 * Place.elevationRange;
        Place.baseHeat = QVConstants.PeakSeaHeat - Place.naturalHeatFromPressure();
        Place.cities[0].elevation = elevation;
        var text = Eris.chooseMineTappedAquifer()!.Text;
        if (isTold)
            Assert.EndsWith($" cm (cities that will drown: {Place.cities[0].name})", text);
        else
            Assert.EndsWith(" cm", text);
    }
}
