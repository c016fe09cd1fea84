namespace Verdanova.World;

// Events that offer the player a deal, or let them pay to avert a threat.
public sealed partial class QVEris
{
    internal Notice? acceptCoolNeighborhoodForFacilityLoss()
    {
        if (World.randomFacility(isDisabled: true) is not { } facility || !RKConstants.RKRandPercent(10)) return null;
        var (city, district, revenue) = (facility.city()!, RandomWord(About.District), RKConstants.RKRandBetween(20, 60) / 10.0);
        var name = facility.name(translate: true);
        return Ask("Everything Old is New Again",
            [Roman(facility.levelMax), name, city.name, Text(district.Phrase), name, Text(district.Name), QVConstants.QVFormatCurrencyWithPlus(revenue)],
            new("Accept", "You accepted the deal.", () =>
            {
                AddLastingEffect(city, district.Name, Effect.Money, revenue);
                facility.RemoveFromCity();
            }, facility),
            new("Decline"));
    }

    internal Notice? acceptFacilityUpgradeForIndustrialBonus()
    {
        if (World.economy >= 0.99 || World.factionID == QVFaction.Gaians) return null;
        if (Target() is not { } facility || !facility.canBeUpgraded()) return null;
        return Ask("The Gift of Industry", [Roman(facility.levelMax), facility.name(translate: true), facility.city()?.name, Roman(facility.levelMax + 1)],
            new("+5% Industrial", "You accepted the offer.", () =>
            {
                if (facility.levelMax < QVConstants.QVFacilityMaximumLevel) facility.finishUpgrade();
                World.changeCultureEconomySpendPoint(0.1, false);
            }, facility),
            new("Refuse", "You refused the offer."));
    }

    internal Notice? acceptMoneyForReductionOfIndependence()
    {
        if (World.independence is <= 0.1 or >= 0.99) return null;
        var (revenue, planet) = (RKConstants.RKRandBetween(1, 20) * 1000, World.NameInSentence());
        return Ask("Practical Idealism", [Credits(revenue), planet, planet, World.VictoryTerm()],
            new("Accept", "You accepted the offer.", () =>
            {
                Earn(revenue);
                World.changeCultureIndependenceSpendPoint(-0.1, false);
            }),
            new("Refuse", "You refused the offer."));
    }

    internal Notice? acceptPopulationIncreaseForDemocracyBonus()
    {
        if (World.politics <= -0.99 || World.population() <= 2) return null;
        return Ask("Give Me Your Tired, Your Poor", [World.NameInSentence()],
            new("+5% Democracy", "You accepted the offer.", () => World.changeCulturePoliticsSpendPoint(-0.1, false)),
            new("Refuse", "You refused the offer."));
    }

    internal Notice? avoidAsteroidDestroyingFacility()
    {
        if (World.orbit.hasBuiltShield || World.cities.Count <= 1 || World.airPressure >= ThickAir) return null;
        if (Target() is not { } facility) return null;
        var (city, name) = (facility.city()!, facility.name(translate: true));
        var price = RKConstants.RKRandBetween(100, 500) * facility.levelMax;
        return Ask("The Sky is Falling", [city.name, Roman(facility.level), name, Credits(price)],
            new("Accept", "You began the mission.", subject: facility) { Price = price },
            new("Refuse", () =>
            {
                var caught = RKConstants.RKRand((int)city.population) * facility.levelMax * 0.0001;
                var dead = Kill(city, Numbers.Round(facility.habitationsIgnoreDisabling(false) + caught));
                facility.RemoveFromCity();
                return ReportText("Facility Destroyed", dead < 1 ? Story("Meteor on a facility, nobody killed", name, city.name)
                    : Story("Meteor on a facility", name, city.name, QVConstants.QVFormatPopulation(dead)));
            }, facility));
    }

    internal Notice? avoidAntiIntellectualismSpread()
    {
        if (World.values <= -0.99 || World.randomCity(includeMoons: true) is not { } city || !RKConstants.RKRandPercent(20)) return null;
        var price = Numbers.Round((float)(1.1 - World.values) * RKConstants.RKRandBetween(1000, 20000));
        return Ask("Idiocracy", [Text(RandomWord(About.Demagogue).Name), city.name, Credits(price)],
            new("Begin Campaign", "You launched the campaign.", subject: city) { Price = price },
            new("Decline", "You refused to launch the campaign.", () => LoseInterestInScience(city, "Anti-Intellectualism")));
    }

    internal Notice? avoidPlagueStrike()
    {
        if (World.planetName == "Lethe" || World.randomCity(includeMoons: true) is not { population: > 10000 } city || !RKConstants.RKRandPercent(4))
            return null;
        var infected = RKConstants.RKRandBetween(city.population * 0.1, city.population * 0.7);
        var price = RKConstants.RKRandBetween(2, 12) * 1000;
        return Ask("Plague Outbreak", [city.name, Numbers.Whole(infected * 0.4), Credits(price), World.NameInSentence()],
            new("Quarantine the City", () => Report("Aftermath", Numbers.Whole(Kill(city, infected)), city.name), city) { Price = price },
            new("Decline", () =>
            {
                var (dead, cities) = (Kill(city, infected), 1);
                foreach (var other in World.cities.Where(other => other != city && RKConstants.RKRand(1) == 0))
                {
                    dead += Kill(other, RKConstants.RKRand(other.population));
                    cities++;
                }
                return ReportText("Aftermath", cities == 1 ? Story("Aftermath in one city", Numbers.Whole(dead), city.name, World.NameInSentence())
                    : Story("Aftermath in many cities", Numbers.Whole(dead), Numbers.Format(cities), World.NameInSentence()));
            }));
    }

    internal Notice? avoidSchoolFundingCrisis()
    {
        if (World.values <= -0.99 || World.randomCity(includeMoons: true) is not { population: > 10000 } city) return null;
        var price = (1.1 - World.values) * RKConstants.RKRandBetween(100, 1000);
        return Ask("School Funding Crisis", [city.name, Credits(price)],
            new("Send the Money", "You accepted the offer.", subject: city) { Price = price },
            new("Decline", "You refused the offer.", () => LoseInterestInScience(city, "School Funding Crisis")));
    }

    static void LoseInterestInScience(QVCity city, string cause)
    {
        AddLastingEffect(city, cause);
        World.changeCultureValuesSpendPoint(-0.1, false);
    }
}
