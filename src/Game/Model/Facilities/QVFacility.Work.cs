namespace Verdanova.Game;

// What will have changed when all that has been ordered is finished.
public sealed partial class QVFacility
{
    /// <summary>A level that one is brought to: the first when it is built.</summary>
    /// <param name="IsIdle">It is switched off, or works at a lower level on purpose: nothing changes.</param>
    internal readonly record struct Work(QVFacilityType Type, int Level, QVCity? City, bool IsIdle = false)
    {
        /// <summary>What it will cost a minute at that level; below 0.</summary>
        public double Upkeep => MaintenanceCost(Type, Level, City?.Governor());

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
        public double Settlers => Level == 1 && IsHabitation(Type) ? Math.Min(MostSettlers, Change(Effect.Habitations)) : 0;

        /// <summary>How much more of it there will be each minute; of money, what the upkeep leaves.</summary>
        public double Change(Effect effect)
        {
            if (IsIdle || City is QVMoon && IsForPlanet(effect)) return 0;
            if (City?.isErisable() != true && !IsHabitation(Type)) return 0; // nobody works there, but homes bring people
            var (type, governor) = (Type, City?.Governor());
            var change = At(Level) - (Level > 1 ? At(Level - 1) : 0);
            return effect == Effect.Money && QVGame.Current.HasCompletedTutorial ? change + Upkeep / Level : change;

            double At(int level) => Compute(effect, type, level, governor);
        }
    }

    /// <summary>To the next level.</summary>
    internal Work Upgrade => new(type, levelMax + 1, city(), isDisabled || level != levelMax);

    internal Work? UnderWay => isBuilding() ? new(constructionType, 1, city()) : isUpgrading() ? Upgrade : null;

    /// <summary>How much more that will be when what is under way here is finished.</summary>
    internal double Coming(Effect effect) => UnderWay?.Change(effect) ?? 0;
}
