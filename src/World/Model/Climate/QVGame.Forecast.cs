namespace Verdanova.World;

// Creates forecasts, and answers questions about the next 24 hours.
public sealed partial class QVGame
{
    public const int MinutesPerDay = 24 * 60;

    /// <summary>The forecast without proposed work. Null if something has happened that it didn't include.</summary>
    WorldForecast? forecast;

    /// <summary>The forecast that will replace the current one as soon as it is complete.</summary>
    WorldForecast? nextForecast;

    /// <summary>Returns a forecast for the next 24 hours.</summary>
    /// <param name="proposedWork">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    public WorldForecast GetForecast(params IReadOnlyCollection<QVFacility.LevelChange> proposedWork)
    {
        if (Sandbox.IsActive)
            throw new InvalidOperationException("The rules of a step can't use a forecast, because forecasts use these rules.");
        if (proposedWork.Count > 0) return new(this, copy => Apply(proposedWork, copy));
        return forecast ??= new(this);
    }

    /// <summary>Returns a forecast of what will happen if the player leaves the game now.</summary>
    internal WorldForecast GetForecastForAbsence() => new(this, static copy => copy.StartCountingNewborns());

    /// <summary>Returns a forecast for another target temperature of the soletta (the mirrors in orbit).</summary>
    internal WorldForecast GetForecastForSolettaGoal(double goal) => new(this, copy => copy.orbit.solettaGoal = goal);

    /// <summary>Makes the next call to <see cref="GetForecast"/> return a new forecast, because the world has changed.</summary>
    internal void ForgetForecast()
    {
        forecast = null;
        nextForecast = null;
    }

    /// <summary>
    /// Calculates a piece of the next forecast. Steps call this method instead of calculating a whole forecast, which can take
    /// longer than a frame.
    /// </summary>
    void ContinueNextForecast()
    {
        const int PartsPerStep = 10;
        nextForecast ??= new(this);
        if (!nextForecast.Continue(PartsPerStep)) return;

        forecast = nextForecast;
        nextForecast = null;
    }

    /// <inheritdoc cref="WorldForecast.GetValue"/>
    public double ForecastValue(double minutes, QVFacilityZone zone) => GetForecast().GetValue(minutes, zone);

    /// <summary>Returns how fast a value will grow per minute in 24 hours. Money is in thousands of credits.</summary>
    /// <param name="proposedWork">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    public double ForecastGrowth(Effect effect, params IReadOnlyCollection<QVFacility.LevelChange> proposedWork) =>
        GetForecast(proposedWork).GetGrowth(effect);

    /// <summary>Begins the proposed work in a copy of this world.</summary>
    void Apply(IReadOnlyCollection<QVFacility.LevelChange> proposedWork, QVGame copy)
    {
        var cities = allCitiesAndMoons(onlySettledMoons: false);
        var copiedCities = copy.allCitiesAndMoons(onlySettledMoons: false);
        foreach (var work in proposedWork)
        {
            var cityIndex = cities.FindIndex(city => city == work.City);
            if (cityIndex < 0) continue; // the city has been lost

            var copiedCity = copiedCities[cityIndex];
            if (work.Facility == null)
            {
                var newFacility = new QVFacility(copiedCity);
                copiedCity.facilities.Add(newFacility);
                newFacility.StartConstruction(work.Type);
                continue;
            }
            var facilityIndex = cities[cityIndex].facilities.IndexOf(work.Facility);
            if (facilityIndex >= 0)
                Apply(work, copiedCity.facilities[facilityIndex]);
        }
    }

    static void Apply(QVFacility.LevelChange work, QVFacility facility)
    {
        var isUpgrade = work.NewLevel > facility.levelMax;
        if (isUpgrade)
        {
            facility.StartUpgrade();
        }
        else
        {
            facility.isDisabled = work.NewLevel == 0;
            facility.level = work.NewLevel;
            facility.clearValueCaches();
        }
    }

    /// <summary>Returns the mines that will run out within 24 hours.</summary>
    public List<QVMine> FindMinesRunningOut() => outposts.SelectMany(static outpost => outpost.modules)
        .Where(static mine => !mine.isDepleted && mine.GetMinutesLeft(mine.level) < MinutesPerDay).ToList();

    /// <summary>
    /// Returns a warning if an offer would turn ice or vapor into sea, and the world has enough water in total to flood cities or
    /// mines. Otherwise returns an empty string.
    /// </summary>
    /// <param name="heatIfAccepted">The temperature in 24 hours if the player accepts the offer.</param>
    /// <param name="heatIfDeclined">The temperature in 24 hours if the player declines the offer.</param>
    internal string GetFloodWarning(double heatIfAccepted, double heatIfDeclined)
    {
        // Ignore changes of up to 1%, because every change in air pressure has such a side effect.
        var addedLiquidShare = seaLevelHeatModifier(heatIfAccepted) - seaLevelHeatModifier(heatIfDeclined);
        if (addedLiquidShare <= 0.01) return "";

        var hiddenWater = Numbers.Format(baseSeaLevel - seaLevel());
        if (cities.Exists(city => city.heightAboveNadir() < baseSeaLevel))
            return QVLocalization.stringForKey("Hidden water would drown cities", hiddenWater);
        if (LowestMineHeight < baseSeaLevel)
            return QVLocalization.stringForKey("Hidden water would drown mines", hiddenWater);
        return "";
    }

    /// <summary>
    /// Returns a list of zone names, with an arrow after each zone whose value will be higher or lower in 24 hours.
    /// </summary>
    public string FormatZones(IEnumerable<QVFacilityZone> zones) =>
        string.Join(QVLocalization.ListSeparator, zones.Select(zone => ZoneNameInSentence(zone) + GetTrendArrow(zone)));

    string GetTrendArrow(QVFacilityZone zone)
    {
        var change = ForecastValue(MinutesPerDay, zone) - valueForZone(zone);
        return Numbers.Round(change) switch
        {
            > 0 => " ↑",
            < 0 => " ↓",
            _ => "",
        };
    }

    static string ZoneNameInSentence(QVFacilityZone zone)
    {
        var name = zone switch
        {
            QVFacilityZone.Heat => "Temperature",
            QVFacilityZone.Pressure => "Pressure",
            QVFacilityZone.Oxygen => "Oxygen",
            QVFacilityZone.Water => "Water",
            QVFacilityZone.Biomass => "Biomass",
            _ => throw new ArgumentOutOfRangeException(nameof(zone), zone, null),
        };
        return QVLocalization.ToMidSentence(QVLocalization.stringForKey(name));
    }
}
