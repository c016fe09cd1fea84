namespace Verdanova.World;

// Events for the first four factions. Each faction has a threat, a boon, a choice, and a monument of its own. An event that is
// drawn only happens half of the time.
public sealed partial class QVEris
{
    static bool ShouldHappenFor(QVFaction faction) => World.factionID == faction && RKConstants.RKRandPercent(50);

    /// <summary>Returns one of three words in the player's language. The last is the most likely, the first the least.</summary>
    static string PickBuildingName(string rare, string common, string usual) =>
        Text(Math.Ceiling(Math.Sqrt(RKConstants.RKRandBetween(1, 9))) switch { 1 => rare, 2 => common, _ => usual });

    internal Notice? factionGaianAvoidSilenceAProtestor()
    {
        const double Shift = -0.1;
        if (!ShouldHappenFor(QVFaction.Gaians) || World.randomCity(includeMoons: true) is not { } city) return null;
        var (cost, change) = (RKConstants.RKRandBetween(5, 15), Shift * QVConstants.QVCultureEffectRange * 100);
        var effect = Text("%@%% biomass growth, %@%% habitations", QVConstants.QVAddPlusIfNecessary(change), QVConstants.QVAddPlusIfNecessary(-change));
        var story = $"{Story("Survival of the Fittest", city.name, Credits(cost))}\n\n{Story("A protest's echo", effect)}";
        if (!World.orbit.hasBuiltAcademy) story += $"\n{Story(World.culturePointsAvailable() > 0 ? "A protest's price" : "A protest's price, later")}";
        return AskText(Text("Survival of the Fittest"), story,
            new("Send the Assassin", "You chose to send the assassin.", () => Achievement.StorageStatu(Achievement.Assassin), city) { Price = cost },
            new("Let Them Protest", "You chose to let them protest.", () => World.changeCultureEnvironmentalism(Shift), city));
    }

    internal Notice? factionGaianBoonGeniusGeneticist()
    {
        if (!ShouldHappenFor(QVFaction.Gaians) || !World.canSupportFlora() || World.randomCity(includeMoons: false) is not { } city) return null;
        const string name = "Genius Geneticist";
        var growth = !World.isUsingBiospheres ? AddLastingEffect(city, name, Effect.Biomass, 4)
            : World.biosphere.randomOrganism() is { } organism ? AddLastingEffect(organism.effects, name, Effect.Health, 0.2) : null;
        return growth == null ? null : Tell("New Growth", [growth], city.name, city.name);
    }

    internal Notice? factionGaianChooseSpyReturn()
    {
        if (!ShouldHappenFor(QVFaction.Gaians)) return null;
        var news = Enum.GetValues<QVFacilityType>().Where(static type => type is > QVFacilityType.Empty and < QVFacilityType.Count
            && !World.hasResearchedType(type) && !World.research.IsResearching(type)).ToList();
        if (news.Count == 0) return null;
        var technology = news.RandomObject();
        return Ask("Culling the Herd", [QVFacility.LocalizedName(technology)],
            new("Technology", "You chose technology.", () => World.addResearch(technology)),
            new("Culture Point", "You chose a Culture Point.", GiveCulturePoint),
            new("Refuse All Offers"));
    }

    internal Notice? factionGaianFlavorViriditasCathedral() =>
        Monument(QVFaction.Gaians, "Viriditas", "%@ of Gaia", PickBuildingName("Cathedral", "Temple", "Altar"));

    internal Notice? factionSonsAvoidEcoTerrorist()
    {
        if (!ShouldHappenFor(QVFaction.Sons) || World.randomCity(includeMoons: true) is not { } city) return null;
        var cost = RKConstants.RKRandBetween(100, 250);
        return Ask("Eco-Terrorist", [city.name, Credits(cost), World.NameInSentence()],
            new("Pay the Ransom", "You chose to pay the ransom.") { Price = cost },
            new("Refuse", "You refused.", () =>
            {
                var pressure = RKConstants.RKRandBetween(1000, 2000);
                World.airPressure += pressure;
                World.oxygenContent += RKConstants.RKRandBetween(500, 1000);
                World.baseSeaLevel += 3000 - pressure;
                World.biomass += 10;
            }));
    }

    internal Notice? factionSonsBoonExtraHabitations()
    {
        if (!ShouldHappenFor(QVFaction.Sons) || World.randomCity(includeMoons: true) is not { } city) return null;
        var homes = Numbers.Round(RKConstants.RKRandBetween(2, 5) / 10.0 * city.habitations);
        if (homes < 1) return null; // the regions of Earth, for example, have no habitations
        AddLastingEffect(city, "Hab Efficiency Overhaul", Effect.Habitations, homes);
        return Tell("Itty Bitty Living Space", city.name, Numbers.Whole(homes));
    }

    internal Notice? factionSonsChooseSpyReturn()
    {
        if (!ShouldHappenFor(QVFaction.Sons) || Target() is not { levelMax: < QVConstants.QVFacilityWonderLevel } facility) return null;
        var money = RKConstants.RKRandBetween(2, 50) * 10;
        return Ask("Plucking Flowers", [Credits(money), facility.city()?.name, facility.name(translate: true)],
            new("Credits", "You chose credits.", () => Earn(money)),
            new("Facility Upgrade", "You chose the facility upgrade.", facility.BecomeWonder, facility),
            new("Refuse All Offers"));
    }

    internal Notice? factionSonsFlavorLocalHero() =>
        Monument(QVFaction.Sons, "Local Hero", "%@ for a Rodedovoder Hero", PickBuildingName("statue", "monument", "plaque"), namesPlanet: true);

    internal Notice? factionUNSAAvoidGovernmentShutdown()
    {
        if (!ShouldHappenFor(QVFaction.UNSA)) return null;
        var percent = RKConstants.RKRandBetween(5, 25);
        return Ask("Government Shutdown", [Numbers.Format(percent)],
            new("Broker a Compromise", "You chose to broker a compromise.") { CulturePoints = 1 },
            new("Shut It Down", "You chose to shut it down.", () => Pay(World.money * (percent / 100f))));
    }

    internal Notice? factionUNSABoonPopulationBoom()
    {
        if (!ShouldHappenFor(QVFaction.UNSA) || World.randomCity(includeMoons: true) is not { } city) return null;
        var newcomers = AddLastingEffect(city, "UNSA Transit Policy", Effect.Population, RKConstants.RKRandBetween(5, 30));
        return Tell("Population Boom", [newcomers], city.name, World.NameInSentence());
    }

    internal Notice? factionUNSAChooseElection()
    {
        if (!ShouldHappenFor(QVFaction.UNSA)) return null;
        (string Topic, string Less, string More, Action<double, bool> Move) election = RKConstants.RKRandBetween(1, 4) switch
        {
            1 => ("Economics", "Pro-Ecological", "Pro-Industrial", World.changeCultureEconomySpendPoint),
            2 => ("Eco-Policy", "Pro-Conservation", "Pro-Transformation", World.changeCultureEnvironmentalismSpendPoint),
            3 => ("Government Structure", "Pro-Democratic", "Pro-Plutocratic", World.changeCulturePoliticsSpendPoint),
            _ => ("Social Values", "Pro-Wealth", "Pro-Knowledge", World.changeCultureValuesSpendPoint),
        };
        return Ask("Civic Duty", [Text(election.Topic), Text(election.Less), Text(election.More)],
            Vote(election.Less, -0.1), Vote(election.More, 0.1));

        Option Vote(string platform, double amount) => new(platform, () =>
        {
            election.Move(amount, false);
            return Text("You chose %@.", Text(platform));
        })
        {
            Room = election.Topic == "Eco-Policy" ? World.GetHousingAfter(amount) : QVGame.UnchangedHousing,
        };
    }

    internal Notice? factionUNSAFlavorNationalMonument() =>
        Monument(QVFaction.UNSA, "International Recognition", "UNSA national %@", PickBuildingName("statue", "monument", "plaque"), namesPlanet: true);

    internal Notice? factionHorizonAvoidStrikeAtMine()
    {
        if (!ShouldHappenFor(QVFaction.Horizon) || World.randomMine() is not { } mine) return null;
        var cost = RKConstants.RKRandBetween(5, 20) * ((int)mine.resourceID + 1);
        return Ask("Picket Line", [mine.outpost()?.name, Credits(cost), Roman(mine.level), QVMine.nameForResource(mine.resourceID)],
            new("Pay the Miners", "You chose to pay the miners.", subject: mine) { Price = cost },
            new("Refuse", "You refused.", () => Close(mine)));
    }

    internal Notice? factionHorizonBoonSuccessfulSubsidiary()
    {
        if (!ShouldHappenFor(QVFaction.Horizon) || World.randomCity(includeMoons: true) is not { } city) return null;
        var revenue = AddLastingEffect(city, "Successful Horizon Subsidiary", Effect.Money, RKConstants.RKRandBetween(5, 30));
        return Tell("The Latest Craze", [revenue], city.name);
    }

    internal Notice? factionHorizonChooseCompanyAcquisition()
    {
        if (!ShouldHappenFor(QVFaction.Horizon) || World.randomCity(includeMoons: true) is not { } city) return null;
        var (share, shareReturn) = (RKConstants.RKRandBetween(200, 800), RKConstants.RKRandBetween(1, 3));
        var (whole, wholeReturn) = (RKConstants.RKRandBetween(5000, 20000), RKConstants.RKRandBetween(10, 30));
        return Ask("Corporate Acquisition", [city.name, Credits(share), Credits(shareReturn), Credits(whole), Credits(wholeReturn)],
            new("Purchase Company", "You chose to purchase the company.", () => AddLastingEffect(city, "Purchased Company", Effect.Money, wholeReturn), city) { Price = whole },
            new("10% Investment", "You chose the 10% investment.", () => AddLastingEffect(city, "Local Investment", Effect.Money, shareReturn), city) { Price = share },
            new("Pass Altogether"));
    }

    internal Notice? factionHorizonFlavorCorporateCampus() =>
        Monument(QVFaction.Horizon, "Master of Scale", "Horizon %@", PickBuildingName("corporate campus", "company building", "local branch office"));

    /// <summary>Gives a city a monument, which only adds a name to the city's list of effects.</summary>
    static Notice? Monument(QVFaction faction, string title, string effect, string building, bool namesPlanet = false)
    {
        if (!ShouldHappenFor(faction) || World.randomCity(includeMoons: true) is not { } city) return null;
        AddLastingEffect(city, Text(effect, building).capitalizedString());
        return namesPlanet ? Tell(title, building, city.name, World.NameInSentence()) : Tell(title, building, city.name);
    }
}
