namespace Verdanova.World;

// Calculates what changes when a facility is built, set to another level, or switched off.
public sealed partial class QVFacility
{
    /// <summary>A level that one is brought to, and the one at which it works until then: 0 where it doesn't.</summary>
    /// <param name="IsFree">Wonders cost nothing.</param>
    /// <param name="Minutes">Until it is finished.</param>
    public readonly record struct LevelChange(QVFacilityType Type, int Level, QVCity? City, int Before = 0, bool IsFree = false, double Minutes = 0)
    {
        /// <summary>The maintenance cost per minute at the new level, in thousands of credits. Costs are negative.</summary>
        public double Upkeep => MaintenanceCost(Type, Level, City?.Governor());

        /// <summary>The revenue per minute at the new level, in thousands of credits and before maintenance.</summary>
        public double Revenue => Compute(Effect.Money, Type, Level, City?.Governor());

        /// <summary>The climate value from heat to water that changes the most, or <c>null</c> if none of them changes.</summary>
        public QVFacilityZone? Zone
        {
            get
            {
                var (zone, most) = (default(QVFacilityZone?), 0.0);
                for (var effect = Effect.Heat; effect <= Effect.Water; effect++)
                    if (Math.Abs(Change(effect)) is var change && change > most) (zone, most) = ((QVFacilityZone)effect, change);
                return zone;
            }
        }

        /// <summary>The number of people who move in as soon as the facility is finished.</summary>
        public double InitialResidents => Level == 1 && Before == 0 && IsHabitation(Type) ? Math.Min(MaxInitialResidents, Change(Effect.Habitations)) : 0;

        /// <summary>Returns by how much an effect of the facility will change. Money includes the maintenance cost.</summary>
        public double Change(Effect effect)
        {
            if (City is QVMoon && IsForPlanet(effect)) return 0;
            if (City?.isErisable() != true && !IsHabitation(Type)) return 0; // nobody works there, but homes attract people
            var (type, governor, hasUpkeep) = (Type, City?.Governor(), effect == Effect.Money && !IsFree && QVGame.Current.HasCompletedTutorial);
            return At(Level) - At(Before);

            double At(int level) => level == 0 ? 0 : Compute(effect, type, level, governor) + (hasUpkeep ? MaintenanceCost(type, level, governor) : 0);
        }
    }

    public static LevelChange Building(QVFacilityType type, QVCity? city) => new(type, 1, city, Minutes: BuildTime(type, city?.Governor()) / 60.0);

    /// <summary>To the next level. What is switched off, or works at a lower one on purpose, goes on like that.</summary>
    public LevelChange Upgrade => new(type, levelMax + 1, city(), isDisabled || level != levelMax ? levelMax + 1 : levelMax, Minutes: upgradeTime() / 60.0);

    /// <param name="newLevel">At which it would work: 0 is off.</param>
    public LevelChange Set(int newLevel) => new(type, newLevel, city(), isDisabled ? 0 : level, levelMax > QVConstants.QVFacilityMaximumLevel);

    internal LevelChange? PendingLevelChange => isBuilding() ? Building(constructionType, city()) with { Minutes = constructionTimer.SecondsLeft() / 60 }
        : isUpgrading() ? Upgrade with { Minutes = upgradeTimer.SecondsLeft() / 60 }
        : null;
}
