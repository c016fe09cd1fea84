using System.Numerics;

namespace Verdanova.Game;

// The world's sky: the light, and the sun, planet, or moon behind the globe.
public sealed partial class GameViewController
{
    const string Earth = "Earth", Pluto = "Pluto", Charon = "Charon";

    static readonly Color sunlight = new(1, 252 / 255f, 223 / 255f), redSunlight = new(1, 206 / 255f, 196 / 255f);

    /// <summary>Maps worlds to the companions in their skies. A world and its companion orbit each other.</summary>
    static readonly Dictionary<string, string> companions = new() { ["Moon"] = Earth, [Pluto] = Charon, [Charon] = Pluto };

    /// <summary>Maps bundles of moons to the giant planets that the moons orbit.</summary>
    static readonly Dictionary<QVWorldBundle, string> giants = new()
    {
        [QVWorldBundle.Jupiter] = "Jupiter",
        [QVWorldBundle.Saturn] = "Saturn",
        [QVWorldBundle.Uranus] = "Uranus",
        [QVWorldBundle.Neptune] = "Neptune",
    };

    /// <summary>The light, which comes from the direction of the sun.</summary>
    internal Node mainLight = null!;

    /// <summary>The body in the sky (a sun, giant planet, or companion) and the pivot that it moves around.</summary>
    internal Node skyBody = null!, skyPivot = null!;

    public Node saturnRings = null!;

    /// <summary>Whether the body in the sky is a sun.</summary>
    bool isSkyBodySun;

    /// <summary>Whether the light and the body in the sky are moving. They stop in photo mode.</summary>
    bool isSkyMoving = true;

    /// <summary>The brightness of the sun when no list covers it, from 0 to 1.</summary>
    float sunBrightness;

    /// <summary>The starry background behind the globe.</summary>
    static Node? Background => Scenes.Find(HubScene.Background);

    /// <summary>Returns the name of the star, planet, or companion that a world orbits.</summary>
    internal static string GetSkyBodyName(string world)
    {
        if (companions.TryGetValue(world, out var companion)) return companion;

        var bundle = StartingWorlds.BundleOf(world);
        if (giants.TryGetValue(bundle, out var giant)) return giant;
        return bundle == QVWorldBundle.Trappist ? "TRAPPIST-1" : "Sun";
    }

    /// <summary>
    /// Returns the giant planet in a moon's sky and its apparent size: 1 for the innermost moon, and less for moons farther out.
    /// Returns null for worlds that aren't moons of a giant planet.
    /// </summary>
    internal static (string Name, float Size)? GetGiantInSky(string world)
    {
        var (bundle, index, _) = FindInBundle(world);
        return giants.TryGetValue(bundle, out var giant) ? (giant, 1 / (index + 1f)) : null;
    }

    /// <summary>Returns the brightness (0 to 1) and color of a world's sun. Worlds farther out have a dimmer sun.</summary>
    internal static (float Brightness, Color Tint) GetSunlight(string world)
    {
        var (bundle, index, count) = FindInBundle(world);
        var brightness = bundle switch
        {
            QVWorldBundle.HistoricalEarths => 0.6f,
            QVWorldBundle.Dwarf => 0.2f,
            _ => 1 - 0.5f * index / Math.Max(1, count),
        };
        return (brightness, bundle == QVWorldBundle.Trappist ? redSunlight : sunlight);
    }

    /// <summary>Returns a world's bundle, its index in that bundle, and the number of worlds in the bundle.</summary>
    static (QVWorldBundle Bundle, int Index, int Count) FindInBundle(string world)
    {
        var bundle = AppDelegate.bundleForPlanet(world);
        var worlds = AppDelegate.planetsInBundleAtIndex(bundle);
        var index = worlds.ToList().IndexOf(world);
        return (bundle, Math.Max(0, index), worlds.Count);
    }

    /// <summary>Shows the companion or giant planet in a world's sky or, if the world has neither, its sun.</summary>
    internal void ShowSkyBody(string world)
    {
        var isGenerated = !QVConstants.allPlanets.Contains(world);
        if (isGenerated)
        {
            ShowSun(0.6f, sunlight);
            return;
        }

        var (bundle, index, _) = FindInBundle(world);

        if (companions.TryGetValue(world, out var companion))
        {
            ShowCompanion(companion);
        }
        else if (giants.TryGetValue(bundle, out var giant))
        {
            ShowGiant(giant, GetBodyScale(bundle, index));
        }
        else
        {
            var (brightness, tint) = GetSunlight(world);
            skyBody.LocalScale = new(GetBodyScale(bundle, index));
            ShowSun(brightness, tint);
        }

        skyBody.Get<Sphere>()!.Material!.Set("_Glossiness", 0);
    }

    /// <summary>Returns the scale of the sun or giant planet in the sky, which is smaller for worlds farther out.</summary>
    /// <param name="index">The index of the world in its bundle, where 0 is the innermost world.</param>
    static float GetBodyScale(QVWorldBundle bundle, int index) =>
        bundle == QVWorldBundle.HistoricalEarths ? 0.2f : 1 / MathF.Pow(index + 1, 1.5f);

    /// <summary>Shows a companion as the player last saved it, or in its original state if there is no saved game.</summary>
    void ShowCompanion(string name)
    {
        isSkyBodySun = false;
        skyBody.DestroyNow();

        var companion = Node.Add<WorldSphere>();
        if (AppDelegate.mostRecentSavedGameFromPlanet(name) is { } saved)
        {
            companion.Create(new(name, saved.gameID)
            {
                Biomass = saved.biosphereLevel,
                Water = saved.oceanLevel,
                Ice = 1 - saved.heatLevel,
                Clouds = saved.atmosphereLevel,
                Oxygen = saved.atmosphereColor,
                Lava = saved.lavaLevel,
            });
        }
        else
        {
            companion.PopulateWithDefaultValues(name);
        }

        companion.SetScaleForPlanet(0.3f, includeWorldScale: true);
        companion.shouldUpdatePlanet = false;

        skyBody = companion.planetSphere!;
        skyBody.SetParent(skyPivot);
        skyBody.LocalPosition = HubScene.CompanionPosition;
    }

    void ShowGiant(string name, float scale)
    {
        isSkyBodySun = false;
        skyBody.LocalScale = new(scale);
        skyBody.Get<Sphere>()!.Material!.Texture = Assets.Get<Texture>("Planet_Background_" + name);
        // Distant planets look small, so shift them to the side to keep the globe from covering them.
        var shift = (1 - scale) * 0.12f;
        skyBody.LocalPosition = HubScene.GiantPosition - new Vector3(shift, 0, 0);
        if (name == "Saturn")
        {
            skyBody.LocalAngles = new(-2, 0, skyBody.LocalAngles.Z);
            saturnRings.Active = true;
        }
    }

    /// <summary>Shows a sun in the sky and makes the light shine from its direction.</summary>
    void ShowSun(float brightness, Color tint)
    {
        skyBody.LocalPosition = HubScene.SunPosition;
        skyBody.WorldAngles = new(0, -10, 0);
        if (mainLight.Exists())
            mainLight.WorldAngles = HubScene.Sunrise;
        MakeSun(skyBody, brightness, tint);
    }

    /// <summary>Sets up the sun for the flight to a new world.</summary>
    void ShowFlightSun()
    {
        var (brightness, tint) = GetSunlight(AppDelegate.currentGame.planetName);
        if (Scenes.Find(HubScene.FlightSun) is { } sun)
            MakeSun(sun, brightness, tint);
    }

    /// <summary>Turns an object in the sky into a sun. If the object was a planet, the planet is hidden.</summary>
    void MakeSun(Node body, float brightness, Color tint)
    {
        isSkyBodySun = true;
        sunBrightness = brightness;
        if (body.Get<Sphere>() is { } planet)
            planet.Enabled = false;
        var flare = body.GetOrAdd<Flare>();
        flare.Brightness = brightness;
        flare.Tint = tint;
        flare.Size = 0.62f;
        body.GetOrAdd<Corona>().Color = tint.WithAlpha(MathF.Sqrt(brightness));
    }

    /// <summary>Keeps the body in the sky behind the globe as the globe moves.</summary>
    void PlaceSky(Vector3 globePosition)
    {
        if (skyPivot.Exists())
            skyPivot.Position = globePosition + (isSkyBodySun ? HubScene.SunPivot : HubScene.GiantPivot);
    }

    /// <summary>Moves the light and the body in the sky around the globe.</summary>
    void TurnSky()
    {
        // In degrees per second.
        const float LightSpeed = -0.5f, PlanetViewLightSpeed = -5, PivotSpeed = -0.125f, PlanetSpin = -3;
        if (!mainLight.Exists() || !skyPivot.Exists()) return;

        var lightSpeed = isInViewPlanetMode ? PlanetViewLightSpeed : LightSpeed;
        mainLight.Rotate(new Vector3(0, lightSpeed * Time.Step, 0));
        if (isSkyBodySun)
        {
            skyPivot.WorldAngles = mainLight.WorldAngles + new Vector3(0, 180, 0); // puts the sun where the light comes from
            return;
        }

        skyPivot.Rotate(new Vector3(0, PivotSpeed * Time.Step, 0));
        if (skyBody.Exists())
            skyBody.Rotate(new Vector3(0, PlanetSpin * Time.Step, 0));
    }

    /// <summary>Dims the sun while it's behind a list, where its glare would look like a gray spot.</summary>
    void DimSunBehindList()
    {
        if (!isSkyBodySun || skyBody?.Get<Flare>() is not { } sun || Camera.Main is not { } camera) return;

        var isBehindList = isPanelOpen && camera.ToScreen(sun.Node.Position).X < Screen.Width / 2f;
        var brightness = sunBrightness * (isBehindList ? 0.2f : 1);
        sun.Brightness = float.Lerp(sun.Brightness, brightness, 0.1f);
    }
}
