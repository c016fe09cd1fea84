using System.Globalization;

namespace Verdanova.Game;

public sealed partial class Visualization
{
    /// <summary>Logs the values that determine what the ground looks like.</summary>
    public void Content()
    {
        var world = QVGame.Current;
        var sphere = AppDelegate.currentWorldSphere;
        Tell("水状态:", sphere?.WaterLevel);
        Tell("熔岩状态:", sphere?.LavaLevel);
        Tell("冰状态:", sphere?.IceLevel);
        Compare("温度", QVFacilityZone.Heat, world.heat());
        Compare("气压", QVFacilityZone.Pressure, world.airPressure);
        Compare("氧气", QVFacilityZone.Oxygen, world.oxygenContent);
        Compare("水", QVFacilityZone.Water, world.seaLevel());
        Compare("生物量", QVFacilityZone.Biomass, world.biomass);
        Tell("人口 当前:", world.population(), "N0");
        Tell("海拔范围:", world.elevationRange, "0");
        Tell("当前哨站数量:", world.outposts.Count);
        Tell("当前城市数量:", world.cities.Count);
        Tell("当地文明村庄数量:", world.natives.villages.Count);

        void Compare(string name, QVFacilityZone zone, double value)
        {
            var goal = world.factionGoalStats(zone, world.factionID).ToString(CultureInfo.InvariantCulture);
            Tell($"{name} 当前:", value, $"0.### 目标:{goal}");
        }

        static void Tell(string label, double? value, string format = "0.###") =>
            Log.Error(label + value?.ToString(format, CultureInfo.InvariantCulture));
    }
}
