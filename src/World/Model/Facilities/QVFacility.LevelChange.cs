namespace Verdanova.World;

// Calculates what changes when a facility is built, set to another level, or switched off.
public sealed partial class QVFacility
{
    /// <summary>A change of the level at which a facility works, such as by construction, an upgrade, or demolition.</summary>
    /// <param name="NewLevel">The level after the change, or 0 if the facility won't work.</param>
    /// <param name="City">The city or moon with the facility, or null if the place no longer exists.</param>
    /// <param name="OldLevel">The level until then, or 0 if the facility doesn't work yet.</param>
    /// <param name="HasNoUpkeep">Whether the facility is a wonder, which has no maintenance cost.</param>
    /// <param name="Facility">The facility to change, or null if it has to be built first.</param>
    public readonly record struct LevelChange(
        QVFacilityType Type, int NewLevel, QVCity? City, int OldLevel = 0, bool HasNoUpkeep = false,
        QVFacility? Facility = null)
    {
        QVGame World => Facility?.World ?? City!.World; // a facility that has to be built first has a city

        /// <summary>The maintenance cost per minute at the new level, in thousands of credits. Costs are negative.</summary>
        public double Upkeep => GetMaintenanceCost(Type, NewLevel, City?.Governor(), World);

        /// <summary>The revenue per minute at the new level, in thousands of credits and before maintenance.</summary>
        public double Revenue => CalculateEffect(Effect.Money, Type, NewLevel, City?.Governor(), World);

        /// <summary>The climate value from heat to biomass that changes the most, or null if none of them changes.</summary>
        public QVFacilityZone? Zone
        {
            get
            {
                QVFacilityZone? mostAffectedZone = null;
                var largestChange = 0.0;
                for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Biomass; zone++)
                {
                    var effect = (Effect)zone; // the effects on climate values have the same numbers as these
                    var change = Math.Abs(GetChange(effect));
                    if (change > largestChange)
                    {
                        mostAffectedZone = zone;
                        largestChange = change;
                    }
                }
                return mostAffectedZone;
            }
        }

        /// <summary>Returns by how much an effect of the facility will change. Money includes the maintenance cost.</summary>
        public double GetChange(Effect effect)
        {
            if (City is QVMoon && IsForPlanet(effect)) return 0;

            if (City?.IsInhabited != true && !IsHabitation(Type)) return 0; // nobody works there, but homes attract people

            var governor = City?.Governor();
            return GetEffect(effect, NewLevel, governor) - GetEffect(effect, OldLevel, governor);
        }

        double GetEffect(Effect effect, int level, QVGovernor? governor)
        {
            if (level == 0) return 0;

            var hasUpkeep = effect == Effect.Money && !HasNoUpkeep && World.HasCompletedTutorial;
            var upkeep = hasUpkeep ? GetMaintenanceCost(Type, level, governor, World) : 0;
            return CalculateEffect(effect, Type, level, governor, World) + upkeep;
        }
    }

    /// <summary>Returns what the construction of a new facility would change.</summary>
    public static LevelChange PlanConstruction(QVFacilityType type, QVCity city) => new(type, NewLevel: 1, city);

    /// <summary>
    /// What an upgrade to the next level would change. This is nothing if the player has switched the facility off or set it to a
    /// lower level, because it then stays as it is.
    /// </summary>
    public LevelChange PlannedUpgrade
    {
        get
        {
            var nextLevel = levelMax + 1;
            var isSetLower = isDisabled || level != levelMax;
            return new(type, nextLevel, city(), OldLevel: isSetLower ? nextLevel : levelMax, Facility: this);
        }
    }

    /// <summary>Returns what would change if the player set the facility to another level, or switched it off.</summary>
    /// <param name="newLevel">The level at which the facility would work, or 0 if it would be switched off.</param>
    public LevelChange PlanLevel(int newLevel) =>
        new(type, newLevel, city(), OldLevel: isDisabled ? 0 : level, HasNoUpkeep: IsWonder, Facility: this);
}
