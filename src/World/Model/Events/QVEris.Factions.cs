namespace Verdanova.World;

// Events for the first four factions. Each faction has a threat, a boon, a choice, and a monument of its own. An event that is
// drawn only happens half of the time.
public sealed partial class QVEris
{
    static bool ShouldHappenFor(QVFaction faction) => World.factionID == faction && RKConstants.RKRandPercent(50);

    internal Notice? factionGaianAvoidSilenceAProtestor()
    {
        const double Shift = -0.1;
        if (!ShouldHappenFor(QVFaction.Gaians)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var price = RKConstants.RKRandBetween(5, 15);
        return AskTranslated(Translate("Survival of the Fittest"), DescribeProtest(city, price),
            new("Send the Assassin", "You chose to send the assassin.", SendAssassin, city) { Price = price },
            new("Let Them Protest", "You chose to let them protest.", ShiftCulture, city));

        static void SendAssassin() => Achievement.Unlock(Achievement.Assassin);
        static void ShiftCulture() => World.changeCultureEnvironmentalism(Shift);

        static string DescribeProtest(QVCity city, int price)
        {
            var percentChange = Shift * QVConstants.QVCultureEffectRange * 100;
            var effect = Translate("%@%% biomass growth, %@%% habitations",
                QVConstants.QVAddPlusIfNecessary(percentChange), QVConstants.QVAddPlusIfNecessary(-percentChange));
            var question = GetStory("Survival of the Fittest", city.name, FormatCredits(price));
            var story = $"{question}\n\n{GetStory("A protest's echo", effect)}";
            if (World.orbit.hasBuiltAcademy) return story;

            var hasCulturePoint = World.culturePointsAvailable() > 0;
            return $"{story}\n{GetStory(hasCulturePoint ? "A protest's price" : "A protest's price, later")}";
        }
    }

    internal Notice? factionGaianBoonGeniusGeneticist()
    {
        if (!ShouldHappenFor(QVFaction.Gaians) || !World.canSupportFlora()) return null;
        if (World.randomCity(includeMoons: false) is not { } city) return null;

        var growth = World.isUsingBiospheres ? ImproveSpecies() : AddLastingEffect(city, "Genius Geneticist", Effect.Biomass, 4);
        return growth == null ? null : ReportEvent("New Growth", [growth], city.name, city.name);

        static LastingChange? ImproveSpecies()
        {
            if (World.biosphere.randomOrganism() is not { } species) return null;
            return AddLastingEffect(species.effects, "Genius Geneticist", Effect.Health, 0.2);
        }
    }

    internal Notice? factionGaianChooseSpyReturn()
    {
        if (!ShouldHappenFor(QVFaction.Gaians)) return null;

        var unknownTechnologies = Enum.GetValues<QVFacilityType>().Where(IsUnknown).ToList();
        if (unknownTechnologies.Count == 0) return null;

        var technology = unknownTechnologies.RandomObject();
        return Ask("Culling the Herd", [QVFacility.LocalizedName(technology)],
            new("Technology", "You chose technology.", () => World.addResearch(technology)),
            new("Culture Point", "You chose a Culture Point.", GiveCulturePoint),
            new("Refuse All Offers"));

        static bool IsUnknown(QVFacilityType type) => type is > QVFacilityType.Empty and < QVFacilityType.Count
            && !World.hasResearchedType(type) && !World.research.IsResearching(type);
    }

    internal Notice? factionGaianFlavorViriditasCathedral() =>
        BuildMonument(QVFaction.Gaians, "Viriditas", "%@ of Gaia", PickBuildingName("Cathedral", "Temple", "Altar"));

    internal Notice? factionSonsAvoidEcoTerrorist()
    {
        if (!ShouldHappenFor(QVFaction.Sons)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var ransom = RKConstants.RKRandBetween(100, 250);
        return Ask("Eco-Terrorist", [city.name, FormatCredits(ransom), World.WorldNameInSentence()],
            new("Pay the Ransom", "You chose to pay the ransom.") { Price = ransom },
            new("Refuse", "You refused.", ReleaseGasAndLife));

        static void ReleaseGasAndLife()
        {
            var pressure = RKConstants.RKRandBetween(1000, 2000);
            World.airPressure += pressure;
            World.oxygenContent += RKConstants.RKRandBetween(500, 1000);
            World.baseSeaLevel += 3000 - pressure;
            World.biomass += 10;
        }
    }

    internal Notice? factionSonsBoonExtraHabitations()
    {
        if (!ShouldHappenFor(QVFaction.Sons)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var habitations = Numbers.Round(RKConstants.RKRandBetween(2, 5) / 10.0 * city.habitations);
        if (habitations < 1) return null; // the regions of Earth, for example, have no habitations

        AddLastingEffect(city, "Hab Efficiency Overhaul", Effect.Habitations, habitations);
        return ReportEvent("Itty Bitty Living Space", city.name, Numbers.Format(habitations));
    }

    internal Notice? factionSonsChooseSpyReturn()
    {
        if (!ShouldHappenFor(QVFaction.Sons)) return null;
        if (FindWorkingFacility() is not { levelMax: < QVConstants.QVFacilityWonderLevel } facility) return null;

        var credits = RKConstants.RKRandBetween(2, 50) * 10;
        return Ask("Plucking Flowers", [FormatCredits(credits), facility.city()?.name, facility.name(translate: true)],
            new("Credits", "You chose credits.", () => GiveCredits(credits)),
            OfferWonder("Facility Upgrade", "You chose the facility upgrade.", facility),
            new("Refuse All Offers"));
    }

    internal Notice? factionSonsFlavorLocalHero() => BuildMonument(QVFaction.Sons, "Local Hero", "%@ for a Rodedovoder Hero",
        PickBuildingName("statue", "monument", "plaque"), storyNamesPlanet: true);

    internal Notice? factionUNSAAvoidGovernmentShutdown()
    {
        if (!ShouldHappenFor(QVFaction.UNSA)) return null;

        var lossInPercent = RKConstants.RKRandBetween(5, 25);
        return Ask("Government Shutdown", [Numbers.Format(lossInPercent)],
            new("Broker a Compromise", "You chose to broker a compromise.") { CulturePoints = 1 },
            new("Shut It Down", "You chose to shut it down.", () => GiveCredits(-World.money * (lossInPercent / 100f))));
    }

    internal Notice? factionUNSABoonPopulationBoom()
    {
        if (!ShouldHappenFor(QVFaction.UNSA)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var newcomers = AddLastingEffect(city, "UNSA Transit Policy", Effect.Population, RKConstants.RKRandBetween(5, 30));
        return ReportEvent("Population Boom", [newcomers], city.name, World.WorldNameInSentence());
    }

    internal Notice? factionUNSAChooseElection()
    {
        if (!ShouldHappenFor(QVFaction.UNSA)) return null;

        var election = RKConstants.RKRandBetween(1, 4) switch
        {
            1 => new Election("Economics", "Pro-Ecological", "Pro-Industrial", World.changeCultureEconomySpendPoint),
            2 => new Election("Eco-Policy", "Pro-Conservation", "Pro-Transformation",
                World.changeCultureEnvironmentalismSpendPoint, ChangesHousing: true),
            3 => new Election("Government Structure", "Pro-Democratic", "Pro-Plutocratic", World.changeCulturePoliticsSpendPoint),
            _ => new Election("Social Values", "Pro-Wealth", "Pro-Knowledge", World.changeCultureValuesSpendPoint),
        };
        return Ask("Civic Duty", [Translate(election.Topic), Translate(election.LeftParty), Translate(election.RightParty)],
            CreateVote(election, election.LeftParty, -0.1), CreateVote(election, election.RightParty, 0.1));
    }

    internal Notice? factionUNSAFlavorNationalMonument() => BuildMonument(QVFaction.UNSA, "International Recognition",
        "UNSA national %@", PickBuildingName("statue", "monument", "plaque"), storyNamesPlanet: true);

    internal Notice? factionHorizonAvoidStrikeAtMine()
    {
        if (!ShouldHappenFor(QVFaction.Horizon)) return null;
        if (World.randomMine() is not { } mine) return null;

        var price = RKConstants.RKRandBetween(5, 20) * ((int)mine.resourceID + 1);
        var resource = QVMine.nameForResource(mine.resourceID);
        return Ask("Picket Line", [mine.outpost()?.name, FormatCredits(price), ToRoman(mine.level), resource],
            new("Pay the Miners", "You chose to pay the miners.", subject: mine) { Price = price },
            new("Refuse", "You refused.", () => CloseMine(mine)));
    }

    internal Notice? factionHorizonBoonSuccessfulSubsidiary()
    {
        if (!ShouldHappenFor(QVFaction.Horizon)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var revenue = AddLastingEffect(city, "Successful Horizon Subsidiary", Effect.Money, RKConstants.RKRandBetween(5, 30));
        return ReportEvent("The Latest Craze", [revenue], city.name);
    }

    internal Notice? factionHorizonChooseCompanyAcquisition()
    {
        if (!ShouldHappenFor(QVFaction.Horizon)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var sharePrice = RKConstants.RKRandBetween(200, 800);
        var shareRevenue = RKConstants.RKRandBetween(1, 3);
        var companyPrice = RKConstants.RKRandBetween(5000, 20000);
        var companyRevenue = RKConstants.RKRandBetween(10, 30);
        string[] values =
        [
            city.name, FormatCredits(sharePrice), FormatCredits(shareRevenue),
            FormatCredits(companyPrice), FormatCredits(companyRevenue),
        ];

        return Ask("Corporate Acquisition", values,
            new("Purchase Company", "You chose to purchase the company.", PurchaseCompany, city) { Price = companyPrice },
            new("10% Investment", "You chose the 10% investment.", PurchaseShare, city) { Price = sharePrice },
            new("Pass Altogether"));

        void PurchaseCompany() => AddLastingEffect(city, "Purchased Company", Effect.Money, companyRevenue);
        void PurchaseShare() => AddLastingEffect(city, "Local Investment", Effect.Money, shareRevenue);
    }

    internal Notice? factionHorizonFlavorCorporateCampus() => BuildMonument(QVFaction.Horizon, "Master of Scale", "Horizon %@",
        PickBuildingName("corporate campus", "company building", "local branch office"));

    /// <summary>Returns one of three words in the player's language. The last is the most likely, the first the least.</summary>
    static string PickBuildingName(string rare, string common, string usual)
    {
        var rank = Math.Ceiling(Math.Sqrt(RKConstants.RKRandBetween(1, 9)));
        return Translate(rank switch { 1 => rare, 2 => common, _ => usual });
    }

    /// <summary>Gives a city a monument, which only adds a name to the city's list of effects.</summary>
    /// <param name="effectName">The key of the name in the list, with a placeholder for the building.</param>
    /// <param name="building">In the player's language.</param>
    static Notice? BuildMonument(QVFaction faction, string title, string effectName, string building,
        bool storyNamesPlanet = false)
    {
        if (!ShouldHappenFor(faction)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        AddLastingEffect(city, Translate(effectName, building).capitalizedString());
        return storyNamesPlanet
            ? ReportEvent(title, building, city.name, World.WorldNameInSentence())
            : ReportEvent(title, building, city.name);
    }

    /// <summary>Creates the option to vote for a party, which changes the culture of the world.</summary>
    static Option CreateVote(Election election, string party, double shift)
    {
        return new(party, CountVote)
        {
            HousingFactor = election.ChangesHousing ? World.GetHousingAfterPolicyChange(shift) : QVGame.UnchangedHousing,
        };

        string CountVote()
        {
            election.ChangeCulture(shift, false);
            return Translate("You chose %@.", Translate(party));
        }
    }

    /// <param name="LeftParty">The party that wants to lower the culture value.</param>
    /// <param name="RightParty">The party that wants to raise the culture value.</param>
    /// <param name="ChangeCulture">Changes the culture value by an amount.</param>
    /// <param name="ChangesHousing">Whether the culture value affects how many people facilities can house.</param>
    sealed record Election(
        string Topic, string LeftParty, string RightParty, Action<double, bool> ChangeCulture, bool ChangesHousing = false);
}
