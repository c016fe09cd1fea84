using System.Reflection;

namespace Verdanova.World;

// The deck of random events. An event that is in the deck twice happens twice as often.
public sealed partial class QVEris
{
    public void refreshEventsList()
    {
        events.Clear();
        events.AddRange(Anywhere());
        if (World.planetName != "")
            foreach (var (isSo, cards) in Here())
                if (isSo) events.AddRange(cards);
        if (QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled))
            events.AddRange([flatPlanetExpeditionToEdge, flatPlanetGlobalists, flatPlanetCatAstrophe, flatPlanetRailings, flatPlanetDigToChina]);
        if (World is { isLTE: true, limitedTimeEvent.randomEvents: { } own }) events.AddRange(own.Select(_ => (Event)lteRootEvent));
        events.shuffle();
    }

    /// <summary>Whatever can happen to any world, also what is in no deck. The names of helpers begin with a capital letter.</summary>
    public IEnumerable<Event> AllEvents() =>
        from method in typeof(QVEris).GetMethods(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic)
        where char.IsLower(method.Name[0]) && method.ReturnType == typeof(Notice) && method.GetParameters().Length == 0
        select method.CreateDelegate<Event>(method.IsStatic ? null : this);

    /// <summary>
    /// Returns the holiday events of a day, in the order in which they happen. Empty if the day isn't a holiday.
    /// </summary>
    internal Event[] HolidayOn(DateTime day) => (day.Month, day.Day) switch
    {
        (1, 1) => [newYear108BellRings, newYearScottishFireball, newYearFirstVisitor, newYearGift],
        (1, 25) =>
        [
            lunarNewYearWardingOffDragonNian, lunarNewYearTeaForThePlague, lunarNewYearMoonRabbit, lunarNewYearCandyForTheStoveGod,
            lunarNewYearLanternFestival, lunarNewYearMoonLady, lunarNewYearFireworkDisplay, lunarNewYearRedEnvelope,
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

    Event[] Anywhere() =>
    [
        acceptCoolNeighborhoodForFacilityLoss, acceptFacilityUpgradeForIndustrialBonus, acceptMoneyForReductionOfIndependence,
        acceptPopulationIncreaseForDemocracyBonus, avoidAntiIntellectualismSpread, avoidAsteroidDestroyingFacility, avoidPlagueStrike,
        avoidSchoolFundingCrisis,
        boonAttractionBuilt, boonDroppingCrimeRate, boonGlamorousPortrayal, boonMasterpieceCreated, boonMineHitsPaydirt, boonMineUpgraded,
        boonResearchBreakthrough, boonResourceDiscovered, boonSportsLeague, boonTradeRouteEstablished,
        chooseGreatArtistFocus, chooseMeteorImpact, chooseMineTappedAquifer, chooseNewLocalFestival, chooseRoverDiscovered, chooseWorldWonder,
        disasterEarthquake, disasterFacilityCrushed, disasterFacilityDowngraded, disasterFacilityMelted, disasterFire,
        disasterOutpostExplosion, disasterResearchCanceled, disasterRisingCrimeRate, disasterTerroristDestroysFacility,
        disasterVolcanicEruption, disasterWorldkillerDetected,
        flavorCulturalHotspot, flavorGovernorEvent, flavorLocalLegend, flavorOlympicGames, flavorUniqueArchitectureStyle, flavorUniqueCuisine,
        flavorUniqueFashion, flavorUniquePatternOfSpeech,
        otherDidYouKnowTips,
    ];

    (bool IsSo, Event[] Cards)[] Here()
    {
        var (planet, faction) = (World.planetName, World.factionID);
        var isExpert = World.difficulty == QVGameDifficulty.Expert;
        var isOldEarth = World.IsInBundle(QVWorldBundle.HistoricalEarths);
        var hasVillages = World.natives.villages.Count > 0;
        return
        [
            (planet == "Lethe", [lethePlagueStrike, lethePlagueStrike]),
            (planet == "Earth", [earthNativesDiscovered]),
            (isOldEarth, [otherHistoricalEarthsHacker]),
            (World.isUsingBiospheres,
                [biosphereExtinctSpeciesRevived, biosphereNewEffect, biosphereNewInfluence, biosphereNewInfluence, biosphereSpeciesMutated]),
            (World.isUsingBiospheres && planet == "Cambria",
                [biosphereExtinctSpeciesRevived, biosphereSpeciesMutated, biosphereSpeciesMutated, biosphereSpeciesMutated]),
            (isExpert,
            [
                avoidAntiIntellectualismSpread, avoidAsteroidDestroyingFacility, avoidPlagueStrike, avoidSchoolFundingCrisis,
                disasterEarthquake, disasterEarthquake, disasterFacilityCrushed, disasterFacilityCrushed,
                disasterFacilityDowngraded, disasterFacilityDowngraded, disasterFire, disasterNewBackgroundEffect, disasterOutpostExplosion,
                disasterResearchCanceled, disasterResearchCanceled, disasterRisingCrimeRate, disasterRisingCrimeRate,
                disasterTerroristDestroysFacility, disasterTerroristDestroysFacility, disasterWorldkillerDetected,
            ]),
            (isExpert && planet == "Lethe", [lethePlagueStrike, lethePlagueStrike]),
            (isExpert && hasVillages, [nativesDisasterAggressionIncrease, nativesDisasterNaturalPlague]),
            (isExpert && isOldEarth, [otherHistoricalEarthsHacker]),
            (faction == QVFaction.Gaians,
                [factionGaianAvoidSilenceAProtestor, factionGaianBoonGeniusGeneticist, factionGaianChooseSpyReturn, factionGaianFlavorViriditasCathedral]),
            (faction == QVFaction.Sons, [factionSonsAvoidEcoTerrorist, factionSonsBoonExtraHabitations, factionSonsChooseSpyReturn, factionSonsFlavorLocalHero]),
            (faction == QVFaction.UNSA,
                [factionUNSAAvoidGovernmentShutdown, factionUNSABoonPopulationBoom, factionUNSAChooseElection, factionUNSAFlavorNationalMonument]),
            (faction == QVFaction.Horizon,
            [
                factionHorizonAvoidStrikeAtMine, factionHorizonBoonSuccessfulSubsidiary, factionHorizonChooseCompanyAcquisition,
                factionHorizonFlavorCorporateCampus,
            ]),
            (hasVillages,
            [
                nativesBoonAggressionDecrease, nativesBoonPlagueEnds, nativesBoonTechLevelIncrease, nativesChoosePunishHomicide,
                nativesDisasterAggressionIncrease, nativesDisasterNaturalPlague, nativesFlavorAccidentalFirstContact,
                nativesFlavorGovernmentChange, nativesFlavorNewVillage, nativesFlavorReligionChange,
            ]),
        ];
    }
}
