using System.Collections;
using System.Diagnostics;

namespace Verdanova.Game;

// What people light at night.
public sealed partial class WorldSphere
{
    /// <summary>The world whose roads were asked for last, since the globe shows it.</summary>
    public static string highwayGameID = "";

    static int latestRoads;

    /// <summary>Places have begun to trade, or cannot any more. The newest request counts.</summary>
    public static IEnumerator RefreshHighwayLights()
    {
        var (request, world) = (++latestRoads, QVGame.Current);
        var stops = world.allSites().ConvertAll(static site => new Highways.Stop(site.siteID, site.x, 1 - site.y, [.. site.tradeRoutes]));
        var ground = new GroundMaps(Ground.Of(world.planetName), ""); // roads are older than any lava
        Trace($"Highway pathfinding thread started for game {world.gameID}");
        var work = BackgroundTasks.Run(() => Highways.Draw(stops, () => ground.Height, world.RemoveCityFromTradeRoutes));
        yield return work;
        Trace($"Highway pathfinding thread finished for game {world.gameID}");
        ground.Save();
        if (request == latestRoads && work.IsCompletedSuccessfully && Shown.Exists() && Shown.gameID == world.gameID)
            Shown.surfaceMaterial.Set("_Highways", work.Result);
    }

    /// <summary>How bright a light makes a place on the map, which is twice as wide as it is high.</summary>
    /// <param name="minDistance">How far the light reaches.</param>
    /// <param name="perlin">How bright the place can be at all; the middle of a small light is never darker.</param>
    internal static float ColorForDistanceFromCity(float pixelX, float pixelY, float cityX, float cityY, float minDistance, float perlin)
    {
        var (x, y) = (2 * (cityX - pixelX), cityY - pixelY);
        var distance = MathF.Sqrt(x * x + y * y);
        if (distance >= minDistance) return 0;
        var brightness = 1 - distance / minDistance;
        return Math.Min(1, minDistance < 0.005f && brightness > 0.9f ? Math.Max(brightness, perlin) : brightness * perlin);
    }
}

/// <summary>Maps of the lights that one sees at night: a place shines the farther, the more people live there.</summary>
public static class CityLightsRenderer
{
    readonly record struct Light(float X, float Y, float Reach);

    static volatile int latestRequestID;

    /// <summary>Places come or go. What is being drawn for an earlier request is given up.</summary>
    public static void Refresh() => GlobalCoroutines.Start(RefreshLights(++latestRequestID));

    static IEnumerator RefreshLights(int request)
    {
        yield return null; // until whoever asks has changed them
        if (request != latestRequestID || !WorldSphere.Shown.Exists()) yield break;
        var world = QVGame.Current;
        var scale = 2 - WorldSphere.ScaleForPlanet(world.planetName);
        var work = Task.WhenAll(Start(world.allSites(), "_CityStaticMap"), Start(world.allVillages(), "_VillageStaticMap"));
        yield return work;
        if (request != latestRequestID || !work.IsCompletedSuccessfully || !WorldSphere.Shown.Exists()) yield break;
        foreach (var (name, map) in work.Result) WorldSphere.Shown.surfaceMaterial.Set(name, map);

        Task<(string, Texture?)> Start(List<QVSite> sites, string textureName)
        {
            var lights = sites.ConvertAll(site => new Light((float)Math.Clamp(site.x, 0, 1), (float)Math.Clamp(1 - site.y, 0, 1), scale * Intensity(site)));
            return BackgroundTasks.Run(() => (textureName, Draw(lights, request, textureName)));
        }
    }

    /// <summary>How far a place shines on a small body, as a part of the map's height.</summary>
    internal static float Intensity(QVSite site) => site switch
    {
        QVCity { population: >= 10 } city => Glow(city.population) * 0.001f,
        QVOutpost outpost => outpost.modules.Count * 0.001f,
        QVVillage { population: >= 10 } village => Glow(village.population) * 0.0005f,
        _ => 0,
    };

    static float Glow(double population) => MathF.Pow((float)Math.Log(population), 1.5f);

    /// <summary>None when nothing shines, or there is a newer request.</summary>
    static Texture? Draw(List<Light> lights, int request, string textureName)
    {
        if (lights.TrueForAll(static light => light.Reach == 0)) return null;
        var watch = Stopwatch.StartNew();
        var towns = PlanetTextures.Get("CityLights");
        var (width, height) = (towns.Width, towns.Height);
        var map = new Texture(width, height, gray: true);
        foreach (var (x, y, reach) in lights)
        {
            // No other pixel is within reach. At the map's sides the light comes in again from the other one.
            var (left, right) = ((int)MathF.Floor((x - reach / 2) * width), (int)MathF.Ceiling((x + reach / 2) * width));
            var (bottom, top) = (Math.Max(0, (int)((y - reach) * height)), Math.Min(height - 1, (int)MathF.Ceiling((y + reach) * height)));
            for (var row = bottom; row <= top; row++)
            {
                if (request != latestRequestID) return null;
                var lamps = towns.GetGrayRow(row);
                var levels = map.GetGrayRow(row);
                for (var column = left; column <= right; column++)
                {
                    var place = (column + width) % width;
                    var light = WorldSphere.ColorForDistanceFromCity(column / (float)width, row / (float)height, x, y, reach, perlin: 1);
                    var near = light * light * light * light; // to the middle, where there are lamps everywhere
                    levels[place] = Math.Max(levels[place], (byte)(light * Math.Min(255, lamps[place] * (1 + 5 * near) + 50 * near * near)));
                }
            }
        }
        Log.Info($"Took {watch.Elapsed.TotalSeconds} seconds to generate {textureName} lights texture for request {request}");
        return map;
    }
}
