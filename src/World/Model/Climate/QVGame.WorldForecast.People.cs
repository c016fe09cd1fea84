using static Verdanova.World.QVConstants;

namespace Verdanova.World;

public sealed partial class QVGame
{
    // Predicts how many people will have a home and how much food there will be for those who live outside.
    public sealed partial class WorldForecast
    {
        (List<double> Food, List<(QVOrganism, int)> Lost)? speciesForecast;
        double? growthOfConsumption;

        /// <summary>The designed species that will die out within 24 hours, with the time left for each.</summary>
        public List<(QVOrganism Species, int Minutes)> LostSpecies => SpeciesForecast.Lost;

        /// <summary>
        /// The food from designed species now and after each interval of the next 24 hours, and the species that will die out.
        /// </summary>
        (List<double> Food, List<(QVOrganism Species, int Minutes)> Lost) SpeciesForecast =>
            speciesForecast ??= world.biosphere.Forecast(this, MinutesPerDay);

        /// <summary>The food from designed species now and after each interval until <see cref="MaxMinutes"/>.</summary>
        List<double> LongTermFood => field ??= world.biosphere.Forecast(this, MaxMinutes).Food;

        /// <summary>The population and the homes of each city over the next 24 hours.</summary>
        List<CityForecast> CityForecasts => field ??= world.cities.ConvertAll(city =>
            new CityForecast(city, city.ForecastPopulation(proposedWork.Where(work => work.City == city))));

        /// <summary>How much the total consumption of biomass per minute will increase over the next 24 hours.</summary>
        double GrowthOfConsumption =>
            growthOfConsumption ??= CityForecasts.Sum(static forecast => forecast.GrowthOfConsumption);

        /// <summary>
        /// Returns how much biomass will be left at a given time to feed people who live outside. On worlds without designed
        /// species, this ignores plants that die because of the climate.
        /// </summary>
        /// <param name="isAway">Whether the player is away until then. People who are born during an absence don't eat.</param>
        public double GetFood(double minutes, bool isAway = false)
        {
            if (world.isUsingBiospheres) return GetFoodFromDesignedSpecies(minutes);

            // Consumption is assumed to grow evenly, so the average increase is half of the final one.
            var additionalConsumption = isAway ? 0 : GrowthOfConsumption * minutes / MinutesPerDay;
            var eatenInAddition = additionalConsumption * minutes / 2;

            // Plants that are eaten no longer grow, so reduce the natural growth by their share.
            var naturalGrowth = world.naturalBiomassGrowthRate() * minutes;
            var uneaten = world.biomass + GetTotalChange(Effect.Biomass, minutes) - naturalGrowth - eatenInAddition;
            if (uneaten <= 0) return 0;

            var uneatenShare = Math.Min(1, uneaten / world.biomass);
            return uneaten + naturalGrowth * uneatenShare;
        }

        double GetFoodFromDesignedSpecies(double minutes)
        {
            var foodByInterval = minutes <= MinutesPerDay ? SpeciesForecast.Food : LongTermFood;
            var position = Math.Min(minutes, MaxMinutes) / IntervalMinutes;
            var foodBefore = foodByInterval[(int)position];
            var foodAfter = foodByInterval[(int)Math.Ceiling(position)];
            var food = foodBefore + (foodAfter - foodBefore) * (position - (int)position);
            return QVGameBiosphereRatioDivisor * food;
        }

        /// <summary>
        /// Returns how many people will have no home at a given time, and would die if nobody could live outside. People from
        /// lost cities move into free homes elsewhere.
        /// </summary>
        /// <param name="minutes">At most <see cref="MinutesPerDay"/>.</param>
        public double CountHomeless(double minutes)
        {
            var homeless = 0.0;
            var freeHomes = 0.0;
            var refugees = 0.0;
            foreach (var forecast in CityForecasts)
            {
                var people = forecast.GetPeople(minutes);
                var homes = forecast.GetHomes(minutes);
                if (IsLostBefore(forecast.City, minutes))
                {
                    refugees += people;
                }
                else
                {
                    homeless += QVCity.CountHomeless(people, homes);
                    freeHomes += Math.Max(0, homes - people);
                }
            }
            return homeless + Math.Max(0, refugees - freeHomes);
        }

        bool IsLostBefore(QVCity city, double minutes) =>
            LostCities.Exists(lost => lost.City == city && lost.MinutesLeft < minutes);

        /// <param name="Hours">The number of people and homes now and after each of the next 24 hours.</param>
        sealed record CityForecast(QVCity City, (double People, double Homes)[] Hours)
        {
            /// <summary>How much the city's consumption of biomass per minute will increase over the next 24 hours.</summary>
            public double GrowthOfConsumption
            {
                get
                {
                    var (people, homes) = Hours[^1];
                    return City.GetBiomassConsumption(people, homes) - City.naturalPopulationConsumptionRate();
                }
            }

            /// <summary>Returns the population at a given time, interpolated between full hours.</summary>
            public double GetPeople(double minutes)
            {
                var hour = (int)(minutes / 60);
                var nextHour = Math.Min(hour + 1, Hours.Length - 1);
                var peopleBefore = Hours[hour].People;
                var peopleAfter = Hours[nextHour].People;
                return peopleBefore + (peopleAfter - peopleBefore) * (minutes / 60 - hour);
            }

            public double GetHomes(double minutes) => Hours[(int)(minutes / 60)].Homes;
        }
    }
}
