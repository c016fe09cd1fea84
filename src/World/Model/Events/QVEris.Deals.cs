namespace Verdanova.World;

// Events that offer the player a deal, or let them pay to avert a threat.
public sealed partial class QVEris
{
    /// <summary>The value from which independence and the culture values count as having reached their maximum.</summary>
    const double CultureMaximum = 0.99;

    internal Notice? acceptCoolNeighborhoodForFacilityLoss()
    {
        if (World.randomFacility(isDisabled: true) is not { } facility || !RKConstants.RKRandPercent(10)) return null;

        var city = facility.city()!;
        var district = PickWord(WordKind.District);
        var revenue = RKConstants.RKRandBetween(20, 60) / 10.0;
        var facilityName = facility.name(translate: true);
        string?[] values =
        [
            ToRoman(facility.levelMax), facilityName, city.name, Translate(district.Phrase), facilityName,
            Translate(district.Name), QVConstants.QVFormatCurrencyWithPlus(revenue),
        ];

        return Ask("Everything Old is New Again", values,
            new("Accept", "You accepted the deal.", ReplaceFacility, facility),
            new("Decline"));

        void ReplaceFacility()
        {
            AddLastingEffect(city, district.Name, Effect.Money, revenue);
            facility.RemoveFromCity();
        }
    }

    internal Notice? acceptFacilityUpgradeForIndustrialBonus()
    {
        if (World.economy >= CultureMaximum || World.factionID == QVFaction.Gaians) return null;
        if (FindWorkingFacility() is not { } facility || !facility.canBeUpgraded()) return null;

        string?[] values =
        [
            ToRoman(facility.levelMax), facility.name(translate: true), facility.city()?.name, ToRoman(facility.levelMax + 1),
        ];
        return Ask("The Gift of Industry", values,
            new("+5% Industrial", "You accepted the offer.", UpgradeFacility, facility),
            new("Refuse", "You refused the offer."));

        void UpgradeFacility()
        {
            if (facility.levelMax < QVConstants.QVFacilityMaximumLevel)
                facility.finishUpgrade();
            World.changeCultureEconomySpendPoint(0.1, spendsPoint: false);
        }
    }

    internal Notice? acceptMoneyForReductionOfIndependence()
    {
        if (World.independence is <= 0.1 or >= CultureMaximum) return null;

        var credits = RKConstants.RKRandBetween(1, 20) * 1000;
        var planet = World.WorldNameInSentence();
        return Ask("Practical Idealism", [FormatCredits(credits), planet, planet, World.VictoryTerm()],
            new("Accept", "You accepted the offer.", () =>
            {
                GiveCredits(credits);
                World.changeCultureIndependenceSpendPoint(-0.1, spendsPoint: false);
            }),
            new("Refuse", "You refused the offer."));
    }

    internal Notice? acceptPopulationIncreaseForDemocracyBonus()
    {
        if (World.politics <= -CultureMaximum || World.population() <= 2) return null;

        return Ask("Give Me Your Tired, Your Poor", [World.WorldNameInSentence()],
            new("+5% Democracy", "You accepted the offer.",
                static () => World.changeCulturePoliticsSpendPoint(-0.1, spendsPoint: false)),
            new("Refuse", "You refused the offer."));
    }

    internal Notice? avoidAsteroidDestroyingFacility()
    {
        if (World.orbit.hasBuiltShield || World.cities.Count <= 1 || World.airPressure >= MeteorProofPressure) return null;
        if (FindWorkingFacility() is not { } facility) return null;

        var city = facility.city()!;
        var facilityName = facility.name(translate: true);
        var price = RKConstants.RKRandBetween(100, 500) * facility.levelMax;
        return Ask("The Sky is Falling", [city.name, ToRoman(facility.level), facilityName, FormatCredits(price)],
            new("Accept", "You began the mission.", subject: facility) { Price = price },
            new("Refuse", DestroyFacility, facility));

        string DestroyFacility()
        {
            var passersby = PickPeople(0, city.population) * facility.levelMax * 0.0001;
            var deaths = KillPeople(city, Numbers.Round(facility.habitationsIgnoreDisabling(false) + passersby));
            facility.RemoveFromCity();
            var outcome = deaths < 1
                ? GetStory("Meteor on a facility, nobody killed", facilityName, city.name)
                : GetStory("Meteor on a facility", facilityName, city.name, QVConstants.QVFormatPopulation(deaths));
            return ShowTranslatedOutcome("Facility Destroyed", outcome);
        }
    }

    internal Notice? avoidAntiIntellectualismSpread()
    {
        if (World.values <= -CultureMaximum) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        if (!RKConstants.RKRandPercent(20)) return null;

        var price = Numbers.Round((float)(1.1 - World.values) * RKConstants.RKRandBetween(1000, 20000));
        var demagogue = Translate(PickWord(WordKind.Demagogue).Name);
        return Ask("Idiocracy", [demagogue, city.name, FormatCredits(price)],
            new("Begin Campaign", "You launched the campaign.", subject: city) { Price = price },
            new("Decline", "You refused to launch the campaign.", () => LoseInterestInScience(city, "Anti-Intellectualism")));
    }

    internal Notice? avoidPlagueStrike()
    {
        if (World.planetName == "Lethe") return null; // has its own plague
        if (World.randomCity(includeMoons: true) is not { population: > LargeCity } city) return null;
        if (!RKConstants.RKRandPercent(4)) return null;

        var victims = PickPeople(city.population * 0.1, city.population * 0.7);
        var deathsSoFar = victims * 0.4;
        var price = RKConstants.RKRandBetween(2, 12) * 1000;
        var values = new[] { city.name, Numbers.Format(deathsSoFar), FormatCredits(price), World.WorldNameInSentence() };
        return Ask("Plague Outbreak", values,
            new("Quarantine the City", QuarantineCity, city) { Price = price },
            new("Decline", LetPlagueSpread));

        string QuarantineCity() => ShowOutcome("Aftermath", Numbers.Format(KillPeople(city, victims)), city.name);

        string LetPlagueSpread()
        {
            var deaths = KillPeople(city, victims);
            var cityCount = 1;
            foreach (var other in World.cities)
            {
                if (other == city || RKConstants.RKRand(1) != 0) continue;

                deaths += KillPeople(other, PickPeople(0, other.population));
                cityCount++;
            }
            var outcome = cityCount == 1
                ? GetStory("Aftermath in one city", Numbers.Format(deaths), city.name, World.WorldNameInSentence())
                : GetStory("Aftermath in many cities", Numbers.Format(deaths), Numbers.Format(cityCount),
                    World.WorldNameInSentence());
            return ShowTranslatedOutcome("Aftermath", outcome);
        }
    }

    internal Notice? avoidSchoolFundingCrisis()
    {
        if (World.values <= -CultureMaximum) return null;
        if (World.randomCity(includeMoons: true) is not { population: > LargeCity } city) return null;

        var price = (1.1 - World.values) * RKConstants.RKRandBetween(100, 1000);
        return Ask("School Funding Crisis", [city.name, FormatCredits(price)],
            new("Send the Money", "You accepted the offer.", subject: city) { Price = price },
            new("Decline", "You refused the offer.", () => LoseInterestInScience(city, "School Funding Crisis")));
    }

    static void LoseInterestInScience(QVCity city, string cause)
    {
        AddLastingEffect(city, cause);
        World.changeCultureValuesSpendPoint(-0.1, spendsPoint: false);
    }
}
