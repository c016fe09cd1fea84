using System.Reflection;

namespace Verdanova.World;

// The deck of random events. An event that is in the deck twice happens twice as often.
public sealed partial class QVEris
{
    /// <summary>Fills the deck with all events that can happen to the world, and shuffles it.</summary>
    public void refreshEventsList()
    {
        events.Clear();
        AddCommonEvents();
        if (World.planetName != "")
        {
            AddEventsOfPlanet();
            AddEventsOfSpecies();
            if (World.difficulty == QVGameDifficulty.Expert)
                AddEventsForExperts();
            AddEventsOfFaction();
            AddEventsOfNatives();
        }

        if (IsFlat)
        {
            events.AddRange(
            [
                flatPlanetExpeditionToEdge, flatPlanetGlobalists, flatPlanetCatAstrophe, flatPlanetRailings, flatPlanetDigToChina,
            ]);
        }
        if (World is { isLTE: true, limitedTimeEvent.randomEvents: { } definitions })
            events.AddRange(Enumerable.Repeat<Event>(lteRootEvent, definitions.Count));
        events.shuffle();
    }

    /// <summary>
    /// Returns all events, including those that are in no deck. They are found by their names, which begin with a lowercase
    /// letter. The names of all other methods begin with a capital one.
    /// </summary>
    public IEnumerable<Event> AllEvents()
    {
        const BindingFlags Flags =
            BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic;
        return typeof(QVEris).GetMethods(Flags)
            .Where(IsEvent)
            .Select(method => method.CreateDelegate<Event>(method.IsStatic ? null : this));

        static bool IsEvent(MethodInfo method) =>
            char.IsLower(method.Name[0]) && method.ReturnType == typeof(Notice) && method.GetParameters().Length == 0;
    }

    /// <summary>
    /// Returns the holiday events of a day, in the order in which they happen. Empty if the day isn't a holiday.
    /// </summary>
    internal Event[] HolidayOn(DateTime day) => (day.Month, day.Day) switch
    {
        (1, 1) => [newYear108BellRings, newYearScottishFireball, newYearFirstVisitor, newYearGift],
        (1, 25) =>
        [
            lunarNewYearWardingOffDragonNian, lunarNewYearTeaForThePlague, lunarNewYearMoonRabbit,
            lunarNewYearCandyForTheStoveGod, lunarNewYearLanternFestival, lunarNewYearMoonLady, lunarNewYearFireworkDisplay,
            lunarNewYearRedEnvelope,
        ],
        (2, 9) => [brightwellOrvexPointsPresent],
        (4, 22) => [earthDayNationalPark, earthDayAgreement, earthDayConcert, earthDayGift],
        (7, 20) => [moonLandingGift],
        (10, 31) =>
        [
            halloweenDeadRising, halloweenMummyDiscovered, halloweenSlayerGirl, halloweenMoonsHaunted, halloweenFrankenstein,
            halloweenSupernatural, halloweenKillerGame, halloweenWolfman, halloweenTrickOrTreat,
        ],
        (12, 25) =>
        [
            christmasSantaDetected, christmasRudolphRetelling, christmasWhiteChristmas, christmasGrinch, christmasHomeAlone,
            christmasScrooge, christmasOrvexPointsPresent,
        ],
        _ => [],
    };

    void AddCommonEvents() => events.AddRange(
    [
        acceptCoolNeighborhoodForFacilityLoss, acceptFacilityUpgradeForIndustrialBonus, acceptMoneyForReductionOfIndependence,
        acceptPopulationIncreaseForDemocracyBonus,
        avoidAntiIntellectualismSpread, avoidAsteroidDestroyingFacility, avoidPlagueStrike, avoidSchoolFundingCrisis,
        boonAttractionBuilt, boonDroppingCrimeRate, boonGlamorousPortrayal, boonMasterpieceCreated, boonMineHitsPaydirt,
        boonMineUpgraded, boonResearchBreakthrough, boonResourceDiscovered, boonSportsLeague, boonTradeRouteEstablished,
        chooseGreatArtistFocus, chooseMeteorImpact, chooseMineTappedAquifer, chooseNewLocalFestival, chooseRoverDiscovered,
        chooseWorldWonder,
        disasterEarthquake, disasterFacilityCrushed, disasterFacilityDowngraded, disasterFacilityMelted, disasterFire,
        disasterOutpostExplosion, disasterResearchCanceled, disasterRisingCrimeRate, disasterTerroristDestroysFacility,
        disasterVolcanicEruption, disasterWorldkillerDetected,
        flavorCulturalHotspot, flavorGovernorEvent, flavorLocalLegend, flavorOlympicGames, flavorUniqueArchitectureStyle,
        flavorUniqueCuisine, flavorUniqueFashion, flavorUniquePatternOfSpeech,
        otherDidYouKnowTips,
    ]);

    void AddEventsOfPlanet()
    {
        // Events that are listed several times happen more often.
        if (World.planetName == "Lethe")
            events.AddRange([lethePlagueStrike, lethePlagueStrike]);
        if (World.planetName == "Earth")
            events.Add(earthNativesDiscovered);
        if (World.IsInBundle(QVWorldBundle.HistoricalEarths))
            events.Add(otherHistoricalEarthsHacker);
    }

    void AddEventsOfSpecies()
    {
        if (!World.isUsingBiospheres) return;

        events.AddRange(
        [
            biosphereExtinctSpeciesRevived, biosphereNewEffect, biosphereNewInfluence, biosphereNewInfluence,
            biosphereSpeciesMutated,
        ]);
        if (World.planetName == "Cambria")
        {
            events.AddRange(
            [
                biosphereExtinctSpeciesRevived, biosphereSpeciesMutated, biosphereSpeciesMutated, biosphereSpeciesMutated,
            ]);
        }
    }

    /// <summary>Adds the threats and disasters that happen more often on Expert difficulty, or only there.</summary>
    void AddEventsForExperts()
    {
        events.AddRange(
        [
            avoidAntiIntellectualismSpread, avoidAsteroidDestroyingFacility, avoidPlagueStrike, avoidSchoolFundingCrisis,
            disasterEarthquake, disasterEarthquake,
            disasterFacilityCrushed, disasterFacilityCrushed,
            disasterFacilityDowngraded, disasterFacilityDowngraded,
            disasterFire, disasterNewBackgroundEffect, disasterOutpostExplosion,
            disasterResearchCanceled, disasterResearchCanceled,
            disasterRisingCrimeRate, disasterRisingCrimeRate,
            disasterTerroristDestroysFacility, disasterTerroristDestroysFacility,
            disasterWorldkillerDetected,
        ]);
        if (World.planetName == "Lethe")
            events.AddRange([lethePlagueStrike, lethePlagueStrike]);
        if (HasVillages)
            events.AddRange([nativesDisasterAggressionIncrease, nativesDisasterNaturalPlague]);
        if (World.IsInBundle(QVWorldBundle.HistoricalEarths))
            events.Add(otherHistoricalEarthsHacker);
    }

    void AddEventsOfFaction() => events.AddRange(World.factionID switch
    {
        QVFaction.Gaians =>
        [
            factionGaianAvoidSilenceAProtestor, factionGaianBoonGeniusGeneticist, factionGaianChooseSpyReturn,
            factionGaianFlavorViriditasCathedral,
        ],
        QVFaction.Sons =>
        [
            factionSonsAvoidEcoTerrorist, factionSonsBoonExtraHabitations, factionSonsChooseSpyReturn, factionSonsFlavorLocalHero,
        ],
        QVFaction.UNSA =>
        [
            factionUNSAAvoidGovernmentShutdown, factionUNSABoonPopulationBoom, factionUNSAChooseElection,
            factionUNSAFlavorNationalMonument,
        ],
        QVFaction.Horizon =>
        [
            factionHorizonAvoidStrikeAtMine, factionHorizonBoonSuccessfulSubsidiary, factionHorizonChooseCompanyAcquisition,
            factionHorizonFlavorCorporateCampus,
        ],
        _ => (Event[])[],
    });

    void AddEventsOfNatives()
    {
        if (!HasVillages) return;

        events.AddRange(
        [
            nativesBoonAggressionDecrease, nativesBoonPlagueEnds, nativesBoonTechLevelIncrease, nativesChoosePunishHomicide,
            nativesDisasterAggressionIncrease, nativesDisasterNaturalPlague, nativesFlavorAccidentalFirstContact,
            nativesFlavorGovernmentChange, nativesFlavorNewVillage, nativesFlavorReligionChange,
        ]);
    }
}
