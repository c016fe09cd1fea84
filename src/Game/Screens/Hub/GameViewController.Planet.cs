using System.Numerics;

namespace Verdanova.Game;

// The globe of the world, and the sun, planet or moon behind it.
public sealed partial class GameViewController
{
    const string Earth = "Earth", Pluto = "Pluto", Charon = "Charon";

    static readonly Color sunlight = new(1, 252 / 255f, 223 / 255f), redSunlight = new(1, 206 / 255f, 196 / 255f);

    /// <summary>Pairs of bodies that orbit each other: the world, and the companion in its sky.</summary>
    static readonly Dictionary<string, string> companions = new() { ["Moon"] = Earth, [Pluto] = Charon, [Charon] = Pluto };

    static readonly Dictionary<QVWorldBundle, string> giants = new()
    {
        [QVWorldBundle.Jupiter] = "Jupiter",
        [QVWorldBundle.Saturn] = "Saturn",
        [QVWorldBundle.Uranus] = "Uranus",
        [QVWorldBundle.Neptune] = "Neptune",
    };

    /// <summary>Returns the name of the star or planet that a world orbits, or of its companion.</summary>
    internal static string ParentOf(string world) => companions.GetValueOrDefault(world)
        ?? giants.GetValueOrDefault(StartingWorlds.BundleOf(world))
        ?? (StartingWorlds.BundleOf(world) == QVWorldBundle.Trappist ? "TRAPPIST-1" : "Sun");

    public WorldSphere? worldSphere;
    public Node? pointLight;

    /// <summary>The sun, planet or moon in the world's sky, and the pivot that moves it around the sky.</summary>
    public Node? parentPlanet, parentPlane;

    public Node? saturnRings;
    public bool parentIsSun, shouldRotateSun = true;
    float sunBrightness;

    public void updatePlanetNode()
    {
        var hasCitiesOpen = Panel<CitiesPanel>().IsOpen;
        if (hasCitiesOpen && worldSphere.Exists()) return;

        var world = AppDelegate.currentGame;
        worldSphere = world.planetNodeInScene();
        worldSphere.shouldUpdatePlanet = true; // false if another screen has created the globe
        worldSphere.Move(1.5f, 0, 0);
        worldSphere.RotationSpeed = 1;
        worldSphere.RestorePlanetScale();
        if (selectedCity != null) rotateToCityAnimated(selectedCity, false);
        var header = headerBar?.GetOrAdd<CanvasGroup>();
        if (!hasCitiesOpen) worldSphere.RotationSpeed = header?.Alpha == 0 ? 10 : 1;
        SetUpParent(world.planetName);
    }

    internal void SetUpParent(string world)
    {
        if (!QVConstants.allPlanets.Contains(world))
        {
            setupSun(0.6f, sunlight);
            return;
        }
        var (bundle, place, _) = PlaceOf(world);
        var scale = bundle == QVWorldBundle.HistoricalEarths ? 0.2f : 1 / MathF.Pow(place + 1, 1.5f);
        parentPlanet!.LocalScale = new(scale);
        parentIsSun = false;

        if (companions.TryGetValue(world, out var companion)) SetUpCompanion(companion);
        else if (giants.TryGetValue(bundle, out var giant))
        {
            parentPlanet.Get<Sphere>()!.Material!.Texture = Assets.Get<Texture>("Planet_Background_" + giant);
            // A distant planet looks small. It moves aside, so that the globe doesn't cover it.
            parentPlanet.LocalPosition = HubScene.GiantPlace - new Vector3((1 - scale) * 0.12f, 0, 0);
            if (giant == "Saturn")
            {
                parentPlanet.LocalAngles = new(-2, 0, parentPlanet.LocalAngles.Z);
                saturnRings!.Active = true;
            }
        }
        else
        {
            var (brightness, tint) = GetSunlight(world);
            setupSun(brightness, tint);
        }
        parentPlanet.Get<Sphere>()!.Material!.Set("_Glossiness", 0);
    }

    /// <summary>Shows the companion as it is in the player's latest saved game there, or in its original state.</summary>
    void SetUpCompanion(string name)
    {
        parentPlanet!.DestroyNow();
        var sphere = Node.Add<WorldSphere>();
        if (AppDelegate.mostRecentSavedGameFromPlanet(name) is { } saved)
            sphere.Populate(name, saved.biosphereLevel, 1, saved.oceanLevel, 1 - saved.heatLevel, saved.atmosphereLevel, saved.atmosphereColor,
                0, saved.lavaLevel, [], [], false, false, saved.gameID);
        else sphere.PopulateWithDefaultValues(name);
        sphere.SetScaleForPlanet(0.3f, true);
        sphere.shouldUpdatePlanet = false;
        parentPlanet = sphere.planetSphere!;
        parentPlanet.SetParent(parentPlane);
        parentPlanet.LocalPosition = HubScene.CompanionPlace;
    }

    static (QVWorldBundle Bundle, int Place, int Count) PlaceOf(string world)
    {
        var bundle = AppDelegate.bundleForPlanet(world);
        var worlds = AppDelegate.planetsInBundleAtIndex(bundle);
        return (bundle, Math.Max(0, worlds.ToList().IndexOf(world)), worlds.Count);
    }

    /// <summary>
    /// Returns the giant planet in the sky of a moon, and how large it looks there: 1 from the innermost moon, less from the
    /// others. Null for worlds that aren't moons of a giant planet.
    /// </summary>
    internal static (string Name, float Size)? GetGiantInSky(string world)
    {
        var (bundle, place, _) = PlaceOf(world);
        return giants.TryGetValue(bundle, out var giant) ? (giant, 1 / (place + 1f)) : null;
    }

    /// <summary>Returns the sun's brightness (0 to 1) and colour. The farther out a world is, the weaker its sun.</summary>
    internal static (float Brightness, Color Tint) GetSunlight(string world)
    {
        var (bundle, place, count) = PlaceOf(world);
        return (bundle switch
        {
            QVWorldBundle.HistoricalEarths => 0.6f,
            QVWorldBundle.Dwarf => 0.2f,
            _ => 1 - 0.5f * place / Math.Max(1, count),
        }, bundle == QVWorldBundle.Trappist ? redSunlight : sunlight);
    }

    public void setupSun(float brightness, Color tint)
    {
        parentPlanet!.LocalPosition = HubScene.SunPlace;
        parentPlanet.WorldAngles = new(0, -10, 0);
        if (pointLight.Exists()) pointLight.WorldAngles = HubScene.Sunrise;
        LightUp(parentPlanet, brightness, tint);
    }

    /// <summary>Sets up the sun for the flight to a new world.</summary>
    public void setupSunFirstTime()
    {
        var (brightness, tint) = GetSunlight(AppDelegate.currentGame.planetName);
        if (Scenes.Find("FirstTimeSun") is { } sun) LightUp(sun, brightness, tint);
    }

    void LightUp(Node sun, float brightness, Color tint)
    {
        (parentIsSun, sunBrightness) = (true, brightness);
        if (sun.Get<Sphere>() is { } ball) ball.Enabled = false;
        var flare = sun.GetOrAdd<Flare>();
        (flare.Brightness, flare.Tint, flare.Size) = (brightness, tint, 0.62f);
        sun.GetOrAdd<Corona>().Color = tint.WithAlpha(MathF.Sqrt(brightness));
    }

    /// <summary>Dims the sun while it is behind a list, where its glare would only look like a grey spot.</summary>
    void ShadeSun()
    {
        if (!parentIsSun || parentPlanet?.Get<Flare>() is not { } sun || Camera.Main is not { } eye) return;
        var isBehindList = buttonsOntopRow && eye.ToScreen(sun.Node.Position).X < Screen.Width / 2f;
        sun.Brightness = float.Lerp(sun.Brightness, sunBrightness * (isBehindList ? 0.2f : 1), 0.1f);
    }

    /// <summary>Closes the planet view: brings the controls back, and moves the globe to its side of the screen.</summary>
    public void returnFromPlanetView()
    {
        const float Duration = 1;
        SetInput(headerButtonObject, true);
        if (isRotatingWorld) disableTouchRotation();
        isInViewPlanetMode = false;
        activateWorldkillerProgressView(true);
        foreach (var view in Menus) Fade(view, isIn: true, Duration);
        ClickDelay(Duration); // no taps until the controls are visible
        Fade(ViewPlanetButtonField, isIn: false, Duration, shouldDestroy: true);
        AnimateView(0.8f, 1.5f, Duration);
        if (pointLight.Exists()) Begin(pointLight, pointLight.animateRotation(new(0, 100, 0), Duration));
        if (worldSphere.Exists()) worldSphere.RotationSpeed = 1;
    }

    /// <summary>Zooms the camera and the stars to a size, and moves the globe to an x position.</summary>
    void AnimateView(float size, float x, float duration)
    {
        if (Scenes.Find("Main Camera")?.Get<Camera>() is { } camera) Begin(camera, camera.animateCameraScale(size, duration));
        if (Scenes.Find("Background Image") is { } stars) Begin(stars, stars.animateScale(size, duration));
        if (worldSphere.Exists()) StartCoroutine(worldSphere.animatePosition(x, 0, 0, duration));
    }

    internal static void SetInput(Node? view, bool takesInput)
    {
        if (view.Exists()) view.GetOrAdd<CanvasGroup>().IsHitTestVisible = takesInput;
    }
}
