using System.Reflection;
using System.Text.RegularExpressions;
using Verdanova.Engine;

namespace Verdanova.Tests;

public class EventTests : EventTest
{
    static readonly string[] planets = ["Mars", "Lethe", "Earth", "Vaalbara", "Cretacea"];

    /// <summary>The dates of holidays.</summary>
    static readonly (int Month, int Day)[] holidays = [(1, 1), (1, 25), (2, 9), (4, 22), (7, 20), (10, 31), (12, 25)];

    /// <summary>All events except promotions, which aren't in any deck.</summary>
    static readonly MethodInfo[] events = [.. new QVEris().AllEvents().Select(static card => card.Method)
        .Where(static method => !method.IsStatic)];

    public static TheoryData<string> Names => [.. events.Select(method => method.Name)];

    /// <summary>
    /// Tests that each event can happen somewhere, and that its texts are complete. After any answer, it must be possible to save
    /// the world and to continue.
    /// </summary>
    [Theory, MemberData(nameof(Names))]
    public void Each_event_has_complete_texts_and_leaves_a_valid_world(string name)
    {
        using var log = new LogRecorder();
        var isTracked = false;
        var hasPromisedPoints = false;
        var hasChangedPoints = false;
        var hasNamedMoney = false;
        var hasChangedMoney = false;
        Tracking.Tracked += Track;

        var eventMethod = Array.Find(events, method => method.Name == name)!;
        var count = 0;
        for (var attempt = 0; attempt < 5000 && count < 6; attempt++)
        {
            if (attempt % 20 == 0)
                CreateWorldVariant(attempt / 20);
            var historyBefore = CurrentWorld.history.Count;
            var money = CurrentWorld.money;
            var points = CurrentWorld.cultureBonus - CurrentWorld.cultureSpent;
            isTracked = false;
            if ((Notice?)eventMethod.Invoke(Eris, null) is not { } notice)
            {
                Assert.Equal((historyBefore, 0), (CurrentWorld.history.Count, Notice.Open.Count));
                continue;
            }

            var placeNames = string.Join('|', CurrentWorld.allSites().Concat(CurrentWorld.allVillages())
                .Select(static site => Regex.Escape(site.name)));
            Answer?[] answers = [notice.Yes, notice.No, notice.Cancel];
            Assert.True(answers.Any(IsOpen), "There is no way out.");
            Assert.True(notice.No == null || notice.HasNoDefaultAnswer, "Enter decides.");
            Assert.True(notice.Icon == "" || Assets.Has<Sprite>(notice.Icon), $"There is no picture '{notice.Icon}'.");

            var answer = answers.Skip(count++ % 3).Concat(answers).First(IsOpen)!;
            notice.Show().Choose(answer);
            hasNamedMoney |= notice.Text.Replace("Credits/min", "").Contains("000 Credits"); // amounts per minute are paid later
            hasChangedMoney |= CurrentWorld.money != money;
            if (CurrentWorld.history.Count > historyBefore) // the history must not report the opposite answer
                Assert.DoesNotContain(answer == notice.Yes ? "You refused" : "You accepted",
                    CurrentWorld.history[^1].ValueForKey("message"));

            Assert.True(isTracked || CurrentWorld.money == money, "Money has moved unseen.");
            hasPromisedPoints |= notice.Text.Contains("Culture Point");
            hasChangedPoints |= CurrentWorld.cultureBonus - CurrentWorld.cultureSpent != points;
            foreach (var text in Notice.Open.Select(open => open.Text).Append(notice.Text).Append(notice.Title))
            {
                Assert.False(text == "" || text.Contains("%@") || text.Contains("%d"), text);
                // Things happen in a city, but on a planet. Otherwise, the two names have been swapped.
                Assert.DoesNotMatch($@"\b(in|near|center of) {CurrentWorld.WorldNameInSentence()}\b", text);
                // The name of a place has no article. Otherwise, it has been swapped with another value.
                Assert.DoesNotMatch($@"\b(a|an|their) ({placeNames})\b", text);
            }

            CurrentWorld.incrementResources(5, 5);
            CloseNotices();
            CurrentWorld.SaveChange();
            SavedTexts.AssertListed(SavedTexts.GetEffectNames(CurrentWorld));
            Assert.Equal(CurrentWorld.money, QVArchiver.LoadGame(CurrentWorld.gameID)!.game.money);
            CreateWorldVariant(attempt / 20 + count);
        }

        Tracking.Tracked -= Track;
        Assert.Empty(log.Errors);
        Assert.True(count > 0, "It never happens.");
        Assert.True(hasPromisedPoints == hasChangedPoints, "Points of culture are promised or come, but not both.");
        Assert.True(hasChangedMoney || !hasNamedMoney, "The story names an amount of money, but nobody pays it.");

        static bool IsOpen(Answer? answer) => answer is { IsPossible: true };

        void Track(string title, IReadOnlyDictionary<string, object> attributes) => isTracked |= title == "kestrin.update";
    }

    [Fact]
    public void A_plague_in_a_city_of_ten_billion_people_kills_at_least_half_of_them()
    {
        var world = CreateSettledWorld("Lethe");
        world.independence = 0.989; // the highest value with a plague, which then always strikes
        foreach (var city in world.cities)
            city.population = 10e9;
        Assert.NotNull(Eris.lethePlagueStrike());
        Assert.InRange(world.cities.Min(static city => city.population), 0, 5e9);
    }

    /// <summary>Tests that sudden changes are in the forecast at once, even if the previous forecast is still new.</summary>
    [Theory]
    [InlineData("an event")]
    [InlineData("an asteroid")]
    [InlineData("a strike of the artifact")]
    [InlineData("help from the ship")]
    [InlineData("a lower level of a facility")]
    public void The_forecast_includes_what_has_just_happened(string change)
    {
        var world = CreateSettledWorld("Ruaumoko");
        world.baseSeaLevel = 0.5 * world.idealSeaLevel;
        var before = GetClimateInAnHour(world.GetForecast());
        switch (change)
        {
            case "an event":
                Eris.events.Clear();
                Eris.events.Add(ReleaseGas);
                Eris.eventOccurence();
                break;
            case "an asteroid": world.WorldkillerImpact(); break;
            case "a strike of the artifact": world.trappistEvent(world.trappistTimer); break;
            case "help from the ship": world.fireZorazovod(QVZorazovodModuleType.Sailor); break;
            case "a lower level of a facility":
                var facility = world.cities[0].facilities[^1];
                facility.level = 1;
                facility.clearValueCaches();
                break;
        }
        var after = GetClimateInAnHour(world.GetForecast());
        Assert.NotEqual(before, after);
        Assert.Equal(GetClimateInAnHour(new QVGame.WorldForecast(world)), after);

        static double[] GetClimateInAnHour(QVGame.WorldForecast forecast) => Array.ConvertAll(
            [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water],
            zone => forecast.GetValue(minutes: 60, zone));

        static Notice ReleaseGas()
        {
            CurrentWorld.changeAirPressure(10_000);
            return new("Gas", "There was gas in a mine.");
        }
    }

    [Fact]
    public void The_story_of_an_upgraded_mine_names_the_old_level_first()
    {
        foreach (var mine in CurrentWorld.outposts.SelectMany(static outpost => outpost.modules))
            mine.level = 4;
        Assert.EndsWith("the Level IV mine has been upgraded to Level V.", Eris.boonMineUpgraded()!.Text);
    }

    /// <summary>
    /// Tests the picture of the helper on historical Earths. In the earliest ages, it is only a silhouette if the helper is from
    /// the Sons of Hephaestus, because nobody knows them yet.
    /// </summary>
    [Theory]
    [InlineData("Cambria", "FactionCharacter_1_cropped_Silhouette")]
    [InlineData("Cretacea", "FactionCharacter_1_cropped")]
    public void The_helper_on_historical_Earths_has_the_right_portrait(string planet, string expectedIcon)
    {
        CreateSettledWorld(planet);
        var icons = Enumerable.Range(0, 40).Select(static _ => Eris.otherHistoricalEarthsHacker()?.Icon).OfType<string>()
            .ToList();
        Assert.Equal(icons.Count, CurrentWorld.history.Count); // recorded even if nobody reads the notice
        Assert.Contains(expectedIcon, icons);
        Assert.All(icons, static icon => Assert.True(Assets.Has<Sprite>(icon), icon));
    }

    /// <summary>
    /// Tests that the story of an event ends with its lasting effect, which is the sum of what all affected cities show.
    /// </summary>
    [Theory]
    [InlineData(nameof(QVEris.boonResourceDiscovered), "Credits/min")]
    [InlineData(nameof(QVEris.boonTradeRouteEstablished), "Credits/min")]
    [InlineData(nameof(QVEris.boonSportsLeague), "Credits/min")]
    [InlineData(nameof(QVEris.disasterRisingCrimeRate), "population/min")]
    public void The_text_of_an_event_ends_with_its_lasting_effect(string name, string unit)
    {
        CurrentWorld.cultureBoostSecondsRemaining = 3600;
        var text = Draw(name).Text;
        var change = CurrentWorld.cities.Sum(static city => 1000 * city.cultureRevenue()
            + city.effects.totalEffectForZone(Effect.Population));
        Assert.EndsWith($"\n\n{QVConstants.QVAddPlusIfNecessary(change)} {unit}", text);
        Assert.Equal(text, CurrentWorld.history[^1].ValueForKey("message"));
    }

    /// <summary>Tests that disasters caused by a planet's ground, heat, or air don't reach its moons.</summary>
    [Theory]
    [InlineData(nameof(QVEris.disasterEarthquake))]
    [InlineData(nameof(QVEris.disasterFacilityCrushed))]
    [InlineData(nameof(QVEris.disasterFacilityMelted))]
    [InlineData(nameof(QVEris.disasterVolcanicEruption))]
    public void Disasters_on_a_planet_spare_its_moons(string name)
    {
        const int Attempts = 300; // an eruption has a chance of 5%
        CurrentWorld.difficulty = QVGameDifficulty.Expert;
        CurrentWorld.baseHeat = 3e6;
        CurrentWorld.airPressure = 3e6;
        foreach (var city in CurrentWorld.cities)
            city.population = 0;
        var moon = CurrentWorld.orbit.moons[0];
        moon.population = 100_000;
        for (var count = 0; count < 6; count++)
            moon.addFacilityOfLevel(QVFacilityType.Habitations3HabDome, 1);

        var disaster = Array.Find(events, card => card.Name == name)!;
        var notices = Enumerable.Range(0, Attempts).Select(_ => disaster.Invoke(Eris, null));
        Assert.All(notices, Assert.Null);
    }

    [Fact]
    public void A_strong_earthquake_without_facilities_to_hit_only_reports_the_dead()
    {
        foreach (var city in CurrentWorld.cities)
            city.facilities.Clear(); // like the regions of Earth
        var stories = Enumerable.Range(0, 50).Select(_ => Draw(Eris.disasterEarthquake).Text).ToList();
        Assert.DoesNotContain(stories, static story => story.Contains("0 facilities"));
        Assert.Contains(stories,
            static story => story.Contains("on the Richter scale. ") && story.EndsWith("people were killed."));
    }

    [Fact]
    public void An_effect_that_the_text_already_names_is_not_repeated()
    {
        CurrentWorld.setFaction(QVFaction.Sons);
        var question = Draw(Eris.chooseGreatArtistFocus);
        question.Show().Choose(question.Yes);
        Assert.EndsWith("You chose Live Shows.", CurrentWorld.history[^1].ValueForKey("message"));
        Assert.EndsWith("infrastructure of the city.", Draw(Eris.factionSonsBoonExtraHabitations).Text);
    }

    [Theory]
    [InlineData(2, "It also costs us a Culture Point.")]
    [InlineData(0, "It also costs us the next Culture Point that we earn.")]
    public void Allowing_a_protest_costs_the_culture_point_that_the_text_names(int points, string expectedPrice)
    {
        CurrentWorld.setFaction(QVFaction.Gaians);
        CurrentWorld.cultureSpent = 1000;
        CurrentWorld.cultureBonus = points;
        var notice = Draw(Eris.factionGaianAvoidSilenceAProtestor);
        Assert.EndsWith($"-5% biomass growth, +5% habitations.\n{expectedPrice}", notice.Text);
        notice.Show().Choose(notice.No!);
        Assert.Equal(points - 1, CurrentWorld.cultureBonus + 1000 - CurrentWorld.cultureSpent);
    }

    [Theory]
    [InlineData(nameof(QVEris.avoidSchoolFundingCrisis), "Not Enough Credits")]
    [InlineData(nameof(QVEris.factionUNSAAvoidGovernmentShutdown), "Not Enough Culture Points")]
    public void An_answer_that_has_become_unaffordable_is_refused(string name, string obstacle)
    {
        CurrentWorld.setFaction(QVFaction.UNSA);
        var notice = Draw(name);
        Assert.True(notice.Yes.IsPossible);

        CurrentWorld.money = 1;
        CurrentWorld.cultureSpent = 1000;
        notice.Show().Choose(notice.Yes);
        Assert.Equal((1, 1000, 0), (CurrentWorld.money, CurrentWorld.cultureSpent, CurrentWorld.history.Count));
        Assert.Equal((notice.Text, obstacle, false), (LastNotice.Text, LastNotice.Yes.Title, LastNotice.Yes.IsPossible));

        LastNotice.Choose(LastNotice.No!);
        Assert.Single(CurrentWorld.history);
    }

    [Fact]
    public void A_vote_that_leaves_people_homeless_must_be_confirmed()
    {
        CurrentWorld.setFaction(QVFaction.UNSA);
        Notice vote;
        do vote = Draw(Eris.factionUNSAChooseElection);
        while (!vote.Text.Contains("Eco-Policy"));
        vote.Show().Choose(vote.No!);
        Assert.Equal(("Too Few Homes", 0.0), (LastNotice.Title, CurrentWorld.environmentalism));

        LastNotice.Choose(LastNotice.No!);
        Assert.Equal((vote.Text, 0), (LastNotice.Text, CurrentWorld.history.Count));

        LastNotice.Choose(LastNotice.No!);
        LastNotice.Choose(LastNotice.Yes);
        Assert.Equal((1, 0), (CurrentWorld.history.Count, Notice.Open.Count));
        Assert.Equal(0.1, CurrentWorld.environmentalism, 0.001);
    }

    [Theory]
    [InlineData(QVGameDifficulty.Normal, nameof(QVEris.disasterNewBackgroundEffect))]
    [InlineData(QVGameDifficulty.Expert)]
    public void Each_event_can_occur_in_some_world(QVGameDifficulty difficulty, params string[] exceptions)
    {
        HashSet<string> cards = [];
        for (var kind = 0; kind < 20; kind++)
        {
            CreateWorldVariant(kind);
            CurrentWorld.difficulty = difficulty;
            Eris.refreshEventsList();
            cards.UnionWith(Eris.events.Concat(Eris.HolidayOn(Time.Now)).Select(static card => card.Method.Name));
        }
        Assert.Equal(exceptions, events.Select(static card => card.Name).Except(cards));
    }

    /// <summary>Tests that an answer that comes too late doesn't upgrade a facility.</summary>
    /// <param name="level">The level that all facilities have by then. If it is 0, they are gone, and the deal is off.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(QVConstants.QVFacilityMaximumLevel, 0.1)]
    [InlineData(QVConstants.QVFacilityWonderLevel, 0.1)]
    public void A_late_answer_does_not_upgrade_a_facility(int level, double expectedEconomy)
    {
        CurrentWorld.setFaction(QVFaction.UNSA);
        var notice = Draw(Eris.acceptFacilityUpgradeForIndustrialBonus);
        foreach (var facility in CurrentWorld.allFacilities())
            facility.changeLevelMax(level);
        notice.Show().Choose(notice.Yes);
        Assert.Equal(level == 0 ? 1 : 0, Notice.Open.Count);
        Assert.All(CurrentWorld.allFacilities(), facility => Assert.Equal(level, facility.levelMax));
        Assert.Equal(expectedEconomy, CurrentWorld.economy, 0.001);
    }

    /// <summary>
    /// Tests that the offer of a wonder tells the player what it leads to, as the warning after accepting it does. The history
    /// only records the story.
    /// </summary>
    [Theory]
    [InlineData(nameof(QVEris.chooseWorldWonder), QVFacilityType.HeatDecrease3SolarShade, true)]
    [InlineData(nameof(QVEris.chooseWorldWonder), QVFacilityType.Habitations2HabComplex, false)]
    [InlineData(nameof(QVEris.factionSonsChooseSpyReturn), QVFacilityType.HeatDecrease3SolarShade, true)]
    public void The_offer_of_a_wonder_warns_of_its_consequences(string name, QVFacilityType type, bool isDeadly)
    {
        var world = CreateSettledWorld("Earth");
        world.setFaction(QVFaction.Sons);
        foreach (var city in world.cities)
            city.facilities.Clear();
        world.cities[0].facilities.Add(new(world.cities[0]) { type = type, level = 1, levelMax = 1 });
        world.RefreshValueCaches();
        Assert.DoesNotContain(world.GetDangers(), IsDeadlyCold);

        var notice = Draw(name);
        notice.Show().Choose(notice.Yes.Title == "Accept" ? notice.Yes : notice.No!);
        var dangers = world.GetDangers().Where(IsDeadlyCold).ToList();
        Assert.Equal(isDeadly, dangers.Count > 0);
        Assert.Equal(isDeadly, notice.Text.Contains("nobody will be able to live outside"));
        Assert.Contains(world.DescribeDangers(dangers), notice.Text);
        Assert.DoesNotContain("live outside", world.history[^1].ValueForKey("message"));

        // The sea freezes before people do.
        static bool IsDeadlyCold(QVGame.Danger danger) =>
            danger is { Target: QVGame.DangerTarget.People, Zone: QVFacilityZone.Water, IsRising: false };
    }

    [Theory]
    [InlineData(nameof(QVEris.avoidAsteroidDestroyingFacility), false)]
    [InlineData(nameof(QVEris.acceptCoolNeighborhoodForFacilityLoss), false)]
    [InlineData(nameof(QVEris.factionHorizonChooseCompanyAcquisition), true)]
    public void Answers_have_no_effect_on_places_that_are_gone(string name, bool isCity)
    {
        foreach (var isYes in (bool[])[true, false])
        {
            CreateSettledWorld("Mars").setFaction(QVFaction.Horizon);
            var cities = CurrentWorld.cities.ToList();
            var notice = Draw(name);
            foreach (var city in cities)
                city.facilities.Clear();
            if (isCity)
                CurrentWorld.cities.Clear();
            var stateBefore = GetState();
            notice.Show().Choose(isYes ? notice.Yes : notice.No!);
            Assert.Equal(stateBefore, GetState());

            (double, double, int) GetState() =>
                (CurrentWorld.money, cities.Sum(static city => city.population),
                    cities.Sum(static city => city.effects.countOfEffects()));
        }
    }

    [Theory]
    [InlineData("Mars", QVGameDifficulty.Normal, true, false)]
    [InlineData("Mars", QVGameDifficulty.Expert, true, true)]
    [InlineData("Cretacea", QVGameDifficulty.Beginner, true, true)]
    [InlineData("Mars", QVGameDifficulty.Expert, false, false)] // a limited-time event without satellites
    public void Asteroids_only_threaten_worlds_that_can_be_defended(string planet, QVGameDifficulty difficulty,
        bool areSatellitesAllowed, bool canHaveAsteroids)
    {
        var world = CreateSettledWorld(planet);
        world.difficulty = difficulty;
        world.isLTE = !areSatellitesAllowed;
        VNRemoteResources.Instance.LimitedTimeEvents["are_satellites_allowed"] = areSatellitesAllowed;
        for (var attempt = 0; attempt < 200; attempt++)
            Eris.disasterWorldkillerDetected();
        Assert.Equal(canHaveAsteroids, world.worldkillerTimer.isActive());
    }

    [Fact]
    public void An_asteroid_kills_no_more_people_than_live_there()
    {
        var notice = Draw(Eris.avoidAsteroidDestroyingFacility);
        foreach (var city in CurrentWorld.cities)
            city.population = 3;
        notice.Show().Choose(notice.No!);
        Assert.Contains(" 3 people were still killed", LastNotice.Text);
    }

    [Fact]
    public void A_spy_returns_with_a_technology_that_is_not_being_researched()
    {
        CurrentWorld.setFaction(QVFaction.Gaians);
        for (var type = QVFacilityType.Empty + 2; type < QVFacilityType.Count; type++)
            CurrentWorld.research.BeginResearch(type, 100);
        var notice = Draw(Eris.factionGaianChooseSpyReturn);
        notice.Show().Choose(notice.Yes);
        Assert.True(CurrentWorld.hasResearchedType(QVFacilityType.Empty + 1));
    }

    [Fact]
    public void A_compromise_can_be_paid_with_a_bonus_point()
    {
        CurrentWorld.setFaction(QVFaction.UNSA);
        CurrentWorld.cultureSpent = 1000;
        CurrentWorld.cultureBonus = 1;
        var notice = Draw(Eris.factionUNSAAvoidGovernmentShutdown);
        notice.Show().Choose(notice.Yes);
        Assert.Equal(0, CurrentWorld.culturePointsAvailable());
    }

    [Fact]
    public void A_government_shutdown_reduces_a_debt()
    {
        CurrentWorld.setFaction(QVFaction.UNSA);
        CurrentWorld.money = -1000;
        var notice = Draw(Eris.factionUNSAAvoidGovernmentShutdown);
        notice.Show().Choose(notice.No!);
        Assert.InRange(CurrentWorld.money, -950, -750);
    }

    /// <summary>
    /// Tests that lasting effects are recognized after the language has changed. The game begins in French, and continues in
    /// German and English.
    /// </summary>
    [Fact]
    public void Lasting_effects_are_recognized_after_the_language_has_changed()
    {
        CurrentWorld.cities.RemoveRange(1, 4);
        var effects = CurrentWorld.cities[0].effects;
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
    public void An_event_that_lowers_a_value_never_raises_it(double heat, int amount, int expectedChange)
    {
        CurrentWorld.isLTE = true;
        CurrentWorld.limitedTimeEvent = new() { title = "Somewhere" };
        CurrentWorld.baseHeat = heat;
        var notice = QVEris.lteStatChange(new($"lteStatChange/50/{amount}/{amount}/Something happened./heat"), amount);
        Assert.Equal((expectedChange != 0, heat + expectedChange), (notice != null, CurrentWorld.baseHeat));
    }

    [Fact]
    public void An_event_that_takes_money_does_not_happen_if_there_is_none()
    {
        CurrentWorld.isLTE = true;
        CurrentWorld.limitedTimeEvent = new() { title = "Somewhere" };
        CurrentWorld.money = 0;
        Assert.Null(QVEris.lteStatChange(new("lteStatChange/50/-900/-900/Something happened./money"), -900));
    }

    /// <summary>On worlds with designed species, the biomass follows from the species.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_event_does_not_change_the_biomass_of_designed_species(bool areSpeciesDesigned)
    {
        var world = World("Cretacea");
        world.isLTE = true;
        world.limitedTimeEvent = new() { title = "Somewhere" };
        world.isUsingBiospheres = areSpeciesDesigned;
        var notice = QVEris.lteStatChange(new("lteStatChange/50/900/900/Something happened./biomass"), 900);
        Assert.Equal(areSpeciesDesigned, notice == null);
    }

    static Notice Draw(string name) => Draw(Array.Find(events, card => card.Name == name)!.CreateDelegate<QVEris.Event>(Eris));

    static Notice Draw(QVEris.Event card)
    {
        Notice? notice;
        do notice = card();
        while (notice == null);
        return notice;
    }

    /// <summary>Creates one of several worlds, on one of several dates, with everything that events need.</summary>
    void CreateWorldVariant(int variant)
    {
        var (month, day) = holidays[variant % holidays.Length];
        Clock.SetDate(new(2030, month, day, 12, 0, 0, DateTimeKind.Utc));
        var world = CreateSettledWorld(planets[variant % planets.Length]);
        world.setFaction((QVFaction)(variant % 4));
        world.difficulty = variant % 3 == 0 ? QVGameDifficulty.Beginner : QVGameDifficulty.Expert;
        world.independence = variant % 2 == 0 ? 0.1 : 0.5;
        if (variant % 3 == 2)
            world.money = -0.001; // as can happen in the middle of a step

        // Sets the highest lava level, too, so that the globe isn't updated.
        if (variant % 4 == 1)
        {
            world.baseHeat = 3e6;
            world.airPressure = 3e6;
            world.highestLavaPercentage = 1;
        }
        if (variant % 4 == 2)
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
            village.familiarity = variant % 3 == 1 ? 0 : 0.5f;
            village.hasPlague = variant % 2 == 0;
        }
        if (world.isUsingBiospheres = variant % 2 == 0)
        {
            QVOrganismGeneType[] attributes = [QVOrganismGeneType.AttributeSmall, QVOrganismGeneType.AttributeBeautiful,
                QVOrganismGeneType.AttributeDelicate];
            world.biosphere.addOrganism(new("Grass", QVOrganismTier.Plant, QVOrganismGeneType.KingdomLandPlants,
                QVOrganismGeneType.PhylumLandPlantGrass, attributes));
            world.biosphere.extinctSpecies.Add(new("Crust", QVOrganismTier.Micro, QVOrganismGeneType.KingdomLandMicros,
                QVOrganismGeneType.PhylumLandMicroLichen, attributes));
        }

        QVArchiver.Save(true, QVConstants.QVFlatEarthEnabled);
        world.isLTE = variant % 7 == 0;
        world.limitedTimeEvent = new() { title = "Somewhere" };
        foreach (var stat in (string[])["heat", "population", "money"])
            world.limitedTimeEvent.randomEvents.Add(new($"lteStatChange/50/-900/900/Something happened./{stat}"));
        world.limitedTimeEvent.randomEvents.Add(new("lteFacilityDestroyed/50/1/3/Something fell."));
    }

    [Theory]
    [InlineData(0.9, false)]
    [InlineData(0.31, true)]
    public void An_offer_to_release_water_names_the_cities_that_would_drown(double elevation, bool isWarning)
    {
        CurrentWorld.airPressure = 100_000;
        CurrentWorld.baseSeaLevel = 0.3 * CurrentWorld.elevationRange;
        CurrentWorld.SetHeat(QVConstants.PeakSeaHeat);
        CurrentWorld.cities[0].elevation = elevation;
        var text = Eris.chooseMineTappedAquifer()!.Text;
        if (isWarning)
            Assert.EndsWith($" cm (cities that will drown: {CurrentWorld.cities[0].name})", text);
        else
            Assert.EndsWith(" cm", text);
    }
}
