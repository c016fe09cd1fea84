namespace Verdanova.World;

// Creates forecasts, and answers questions about the next 24 hours.
public sealed partial class QVGame
{
    public const int MinutesPerDay = 24 * 60;

    /// <summary>
    /// The latest forecast without proposed orders. Null if it is too old, or if something has happened that it didn't include.
    /// </summary>
    WorldForecast? forecast;

    /// <summary>The latest result of <see cref="GetForecastAtCurrentSpeed"/> at high speed. Null for the same reasons.</summary>
    WorldForecast? forecastAtHighSpeed;

    /// <summary>
    /// Returns a forecast for the next 24 hours, which can be up to a minute old. Assumes that construction takes as long as at
    /// normal speed, because a fast world slows down when the player returns to the hub from another screen.
    /// </summary>
    /// <param name="proposedOrders">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    public WorldForecast GetForecast(params IReadOnlyCollection<QVFacility.LevelChange> proposedOrders)
    {
        if (Sandbox.IsActive)
            throw new InvalidOperationException("The rules of a step can't use a forecast, because forecasts use these rules.");
        if (proposedOrders.Count > 0) return new(this, copy => CarryOut(proposedOrders, copy));
        return forecast ??= new(this);
    }

    /// <summary>
    /// Returns a forecast of what will happen if the player keeps the current speed. For example, a Sky Farm that would feed
    /// people in time at normal speed may be finished too late at high speed, because construction doesn't become faster.
    /// </summary>
    WorldForecast GetForecastAtCurrentSpeed()
    {
        if (speedMultiplier <= 1) return GetForecast();
        return forecastAtHighSpeed ??= new(this, speed: speedMultiplier);
    }

    /// <summary>Returns a forecast of what will happen if the player leaves the game now.</summary>
    internal WorldForecast GetForecastForAbsence() => new(this, static copy =>
    {
        copy.speedMultiplier = 1; // as in every absence
        copy.StartCountingNewborns();
    });

    /// <summary>Returns a forecast for another target temperature of the soletta (the mirrors in orbit).</summary>
    internal WorldForecast GetForecastForSolettaGoal(double goal) => new(this, copy => copy.orbit.solettaGoal = goal);

    /// <summary>Returns a forecast of what will happen if these governors begin a power boost now.</summary>
    internal WorldForecast GetForecastForPowerBoosts(List<QVGovernor> governors) => new(this, copy =>
    {
        foreach (var city in copy.allCitiesAndMoons(onlySettledMoons: false))
        {
            if (governors.Contains(city.Governor()))
                city.AssumePowerBoost(isActive: true);
        }
    });

    /// <summary>Makes the next call to <see cref="GetForecast"/> return a new forecast, because the world has changed.</summary>
    internal void ForgetForecast()
    {
        forecast = null;
        forecastAtHighSpeed = null;
    }

    /// <inheritdoc cref="WorldForecast.GetValue"/>
    public double ForecastValue(double minutes, QVFacilityZone zone) => GetForecast().GetValue(minutes, zone);

    /// <summary>Returns how fast a value will grow per minute in 24 hours. Money is in thousands of credits.</summary>
    /// <param name="proposedOrders">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    public double ForecastGrowth(Effect effect, params IReadOnlyCollection<QVFacility.LevelChange> proposedOrders) =>
        GetForecast(proposedOrders).GetGrowth(effect);

    /// <summary>Carries out the proposed orders in a copy of this world.</summary>
    void CarryOut(IReadOnlyCollection<QVFacility.LevelChange> proposedOrders, QVGame copy)
    {
        var cities = allCitiesAndMoons(onlySettledMoons: false);
        var copiedCities = copy.allCitiesAndMoons(onlySettledMoons: false);
        foreach (var order in proposedOrders)
        {
            var cityIndex = cities.FindIndex(city => city == order.City);
            if (cityIndex < 0) continue; // the city has been lost

            var copiedCity = copiedCities[cityIndex];
            if (order.Facility == null)
            {
                Build(order.Type, copiedCity);
                continue;
            }
            var facilityIndex = cities[cityIndex].facilities.IndexOf(order.Facility);
            if (facilityIndex >= 0)
                ChangeLevel(copiedCity.facilities[facilityIndex], order.NewLevel);
        }
    }

    static void Build(QVFacilityType type, QVCity city)
    {
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.StartConstruction(type);
    }

    /// <summary>
    /// Sets a facility to another level. Levels that it has already reached take effect at once, as does turning it into a
    /// wonder. Other levels take an upgrade.
    /// </summary>
    /// <param name="newLevel">The new level, or 0 to switch the facility off.</param>
    static void ChangeLevel(QVFacility facility, int newLevel)
    {
        var isUpgrade = newLevel > facility.levelMax;
        if (isUpgrade && newLevel == QVConstants.QVFacilityWonderLevel)
        {
            facility.BecomeWonder();
            return;
        }
        if (isUpgrade)
        {
            facility.StartUpgrade();
            return;
        }
        facility.isDisabled = newLevel == 0;
        facility.level = newLevel;
        facility.clearValueCaches();
    }

    /// <summary>Returns the mines that will run out within 24 hours.</summary>
    public List<QVMine> FindMinesRunningOut() => outposts.SelectMany(static outpost => outpost.modules)
        .Where(static mine => !mine.isDepleted && mine.GetMinutesLeft(mine.level) < MinutesPerDay).ToList();

    /// <summary>
    /// Returns a warning if an offer would turn ice or vapor into sea that stays ice or vapor otherwise, and the world has enough
    /// water in total to flood cities or mines. Otherwise returns an empty string.
    /// </summary>
    /// <param name="heatIfAccepted">The temperature in 24 hours if the player accepts the offer.</param>
    /// <param name="heatIfDeclined">The temperature in 24 hours if the player declines the offer.</param>
    internal string GetFloodWarning(double heatIfAccepted, double heatIfDeclined)
    {
        // Ignore changes of up to 1%, because every change in air pressure has such a side effect.
        var addedLiquidShare = GetHighestLiquidShare(heatIfAccepted) - GetHighestLiquidShare(heatIfDeclined);
        if (addedLiquidShare <= 0.01) return "";

        var hiddenWater = Numbers.Format(baseSeaLevel - seaLevel());
        if (cities.Exists(city => city.heightAboveNadir() < baseSeaLevel))
            return QVLocalization.stringForKey("Hidden water would drown cities", hiddenWater);
        if (LowestMineHeight < baseSeaLevel)
            return QVLocalization.stringForKey("Hidden water would drown mines", hiddenWater);
        return "";
    }

    internal static string ZoneNameInSentence(QVFacilityZone zone)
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
