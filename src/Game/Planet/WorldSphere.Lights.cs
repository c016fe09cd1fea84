using System.Collections;
using System.Diagnostics;

namespace Verdanova.Game;

// Shows the lights of roads and cities at night.
public sealed partial class WorldSphere
{
    /// <summary>
    /// The ID of the game whose roads were last requested for the shared globe. Empty after the globe has changed, so that the
    /// hub requests the roads again.
    /// </summary>
    public static string highwayGameID = "";

    static int latestRoads;

    /// <summary>
    /// Redraws the roads on the shared globe after places have started or stopped trading. Only the result of the latest request
    /// is shown.
    /// </summary>
    public static IEnumerator RefreshHighwayLights()
    {
        var request = ++latestRoads;

        // Many cities can be lost at once. Only the last of their requests does the work.
        yield return null;
        if (request != latestRoads) yield break;

        var world = QVGame.Current;
        var stops = world.allSites()
            .ConvertAll(static site => new Highways.Stop(site.siteID, site.x, 1 - site.y, [.. site.tradeRoutes]));
        var ground = new GroundMaps(Ground.Of(world.planetName), ""); // the original ground, because roads are older than lava

        Trace($"Highway pathfinding thread started for game {world.gameID}");
        var work = BackgroundTasks.Run(() => Highways.Draw(stops, () => ground.Height, world.RemoveCityFromTradeRoutes));
        yield return work;
        Trace($"Highway pathfinding thread finished for game {world.gameID}");

        ground.Save();
        if (request == latestRoads && work.IsCompletedSuccessfully && Shown.Exists() && Shown.gameID == world.gameID)
            Shown.surfaceMaterial.Set("_Highways", work.Result);
    }

    /// <summary>
    /// Returns how bright a light makes a point on the map, from 0 to 1. The map is twice as wide as it is high, so horizontal
    /// distances count double.
    /// </summary>
    /// <param name="minDistance">The distance that the light reaches, as a fraction of the map's height.</param>
    /// <param name="perlin">The maximum brightness of the point. It doesn't dim the center of a very small light.</param>
    internal static float ColorForDistanceFromCity(float pixelX, float pixelY, float cityX, float cityY, float minDistance,
        float perlin)
    {
        var x = 2 * (cityX - pixelX);
        var y = cityY - pixelY;
        var distance = MathF.Sqrt(x * x + y * y);
        if (distance >= minDistance) return 0;

        var brightness = 1 - distance / minDistance;
        var isCenterOfSmallLight = minDistance < 0.005f && brightness > 0.9f;
        return Math.Min(1, isCenterOfSmallLight ? Math.Max(brightness, perlin) : brightness * perlin);
    }
}

/// <summary>
/// Draws maps of city lights, which the globe shows at night. The more people live in a place, the farther its lights reach.
/// </summary>
public static class CityLightsRenderer
{
    readonly record struct Light(float X, float Y, float Reach);

    static volatile int latestRequestID;

    /// <summary>
    /// Redraws the lights after places have been added or removed. Cancels the drawing for any earlier request.
    /// </summary>
    public static void Refresh() => GlobalCoroutines.Start(RefreshLights(++latestRequestID));

    static IEnumerator RefreshLights(int request)
    {
        yield return null; // the caller may still be changing the places
        if (request != latestRequestID || !WorldSphere.Shown.Exists()) yield break;

        var world = QVGame.Current;
        var scale = 2 - WorldSphere.ScaleForPlanet(world.planetName);
        var work = Task.WhenAll(Start(world.allSites(), "_CityStaticMap"), Start(world.allVillages(), "_VillageStaticMap"));
        yield return work;

        if (request != latestRequestID || !work.IsCompletedSuccessfully || !WorldSphere.Shown.Exists()) yield break;

        foreach (var (name, map) in work.Result)
            WorldSphere.Shown.surfaceMaterial.Set(name, map);

        Task<(string, Texture?)> Start(List<QVSite> sites, string textureName)
        {
            var lights = sites.ConvertAll(site => CreateLight(site, scale));
            return BackgroundTasks.Run(() => (textureName, Draw(lights, request, textureName)));
        }
    }

    static Light CreateLight(QVSite site, float scale)
    {
        var x = (float)Math.Clamp(site.x, 0, 1);
        var y = (float)Math.Clamp(1 - site.y, 0, 1);
        return new(x, y, scale * GetReach(site));
    }

    /// <summary>
    /// Returns how far the lights of a place reach on a planet the size of Earth, as a fraction of the map's height.
    /// </summary>
    internal static float GetReach(QVSite site) => site switch
    {
        QVCity { population: >= 10 } city => Glow(city.population) * 0.001f,
        QVOutpost outpost => outpost.modules.Count * 0.001f,
        QVVillage { population: >= 10 } village => Glow(village.population) * 0.0005f,
        _ => 0,
    };

    static float Glow(double population) => MathF.Pow((float)Math.Log(population), 1.5f);

    /// <summary>Returns a map of the lights, or null if there are none or a newer request has come in.</summary>
    static Texture? Draw(List<Light> lights, int request, string textureName)
    {
        if (lights.TrueForAll(static light => light.Reach == 0)) return null;

        var watch = Stopwatch.StartNew();
        var lamps = PlanetTextures.Get("CityLights");
        var map = new Texture(lamps.Width, lamps.Height, gray: true);

        foreach (var light in lights)
        {
            // Only visits rows within reach.
            var bottom = Math.Max(0, (int)((light.Y - light.Reach) * map.Height));
            var top = Math.Min(map.Height - 1, (int)MathF.Ceiling((light.Y + light.Reach) * map.Height));
            for (var row = bottom; row <= top; row++)
            {
                if (request != latestRequestID) return null;
                AddLight(light, map, lamps, row);
            }
        }

        Log.Info($"Took {watch.Elapsed.TotalSeconds} seconds to generate {textureName} lights texture for request {request}");
        return map;
    }

    /// <summary>Adds a light to one row of a map.</summary>
    /// <param name="lamps">A map of the brightness of single lamps, which are distributed at random.</param>
    static void AddLight(Light light, Texture map, Texture lamps, int row)
    {
        // Only visits pixels within reach. A light that crosses the left or right edge of the map continues at the opposite edge.
        var left = (int)MathF.Floor((light.X - light.Reach / 2) * map.Width);
        var right = (int)MathF.Ceiling((light.X + light.Reach / 2) * map.Width);
        var lampRow = lamps.GetGrayRow(row);
        var mapRow = map.GetGrayRow(row);

        for (var column = left; column <= right; column++)
        {
            var x = column / (float)map.Width;
            var y = row / (float)map.Height;
            var brightness = WorldSphere.ColorForDistanceFromCity(x, y, light.X, light.Y, light.Reach, perlin: 1);

            // Near the center of the light, lamps are brighter, and there are lamps everywhere.
            var nearCenter = brightness * brightness * brightness * brightness;
            var index = (column + map.Width) % map.Width;
            var lamp = Math.Min(255, lampRow[index] * (1 + 5 * nearCenter) + 50 * nearCenter * nearCenter);
            mapRow[index] = Math.Max(mapRow[index], (byte)(brightness * lamp));
        }
    }
}
