namespace Verdanova.World;

// What a facility changes when it is built, brought to another level or switched off.
public sealed partial class QVFacility
{
    /// <summary>A level that one is brought to, and the one at which it works until then: 0 where it doesn't.</summary>
    /// <param name="IsFree">Wonders cost nothing.</param>
    /// <param name="Minutes">Until it is finished.</param>
    public readonly record struct LevelChange(QVFacilityType Type, int Level, QVCity? City, int Before = 0, bool IsFree = false, double Minutes = 0)
    {
        /// <summary>What it will cost a minute at that level; below 0.</summary>
        public double Upkeep => MaintenanceCost(Type, Level, City?.Governor());

        /// <summary>What it will bring a minute at that level, before its upkeep.</summary>
        public double Revenue => Compute(Effect.Money, Type, Level, City?.Governor());

        /// <summary>Of heat, pressure, oxygen and water the one that it changes most; none if it changes nothing there.</summary>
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

        /// <summary>Who moves in at once.</summary>
        public double InitialResidents => Level == 1 && Before == 0 && IsHabitation(Type) ? Math.Min(MaxInitialResidents, Change(Effect.Habitations)) : 0;

        /// <summary>How much more of it there will be each minute; of money, what the upkeep leaves.</summary>
        public double Change(Effect effect)
        {
            if (City is QVMoon && IsForPlanet(effect)) return 0;
            if (City?.isErisable() != true && !IsHabitation(Type)) return 0; // nobody works there, but homes bring people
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
