using System.Numerics;

namespace Verdanova.Game;

// The world's globe, and the star or giant behind it.
public sealed partial class GameViewController
{
    const string Earth = "Earth", Pluto = "Pluto", Charon = "Charon";

    static readonly Color sunlight = new(1, 252 / 255f, 223 / 255f), redSunlight = new(1, 206 / 255f, 196 / 255f);

    /// <summary>Two bodies that go around each other.</summary>
    static readonly Dictionary<string, string> companions = new() { ["Moon"] = Earth, [Pluto] = Charon, [Charon] = Pluto };

    static readonly Dictionary<QVWorldBundle, string> giants = new()
    {
        [QVWorldBundle.Jupiter] = "Jupiter",
        [QVWorldBundle.Saturn] = "Saturn",
        [QVWorldBundle.Uranus] = "Uranus",
        [QVWorldBundle.Neptune] = "Neptune",
    };

    /// <summary>What a world goes around, or with.</summary>
    internal static string ParentOf(string world) => companions.GetValueOrDefault(world)
        ?? giants.GetValueOrDefault(StartingWorlds.BundleOf(world))
        ?? (StartingWorlds.BundleOf(world) == QVWorldBundle.Trappist ? "TRAPPIST-1" : "Sun");

    public WorldSphere? worldSphere;
    public Node? pointLight;

    /// <summary>What is in the world's sky, and the pivot that swings it around.</summary>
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
        worldSphere.shouldUpdatePlanet = true; // another screen may have made it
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
            parentPlanet.LocalPosition = HubScene.GiantPlace - new Vector3((1 - scale) * 0.12f, 0, 0); // far away, it is seen whole
            if (giant == "Saturn")
            {
                parentPlanet.LocalAngles = new(-2, 0, parentPlanet.LocalAngles.Z);
                saturnRings!.Active = true;
            }
        }
        else
        {
            var (brightness, tint) = SunOver(world);
            setupSun(brightness, tint);
        }
        parentPlanet.Get<Sphere>()!.Material!.Set("_Glossiness", 0);
    }

    /// <summary>As the player left it, if he has been there.</summary>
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

    /// <summary>What hangs in the sky of its moons, and how large it is there as a part of what the innermost one sees.</summary>
    internal static (string Name, float Size)? GiantOver(string world)
    {
        var (bundle, place, _) = PlaceOf(world);
        return giants.TryGetValue(bundle, out var giant) ? (giant, 1 / (place + 1f)) : null;
    }

    /// <summary>The farther out a world is, the weaker its sun.</summary>
    internal static (float Brightness, Color Tint) SunOver(string world)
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

    /// <summary>The sun that shines while the ship is on its way.</summary>
    public void setupSunFirstTime()
    {
        var (brightness, tint) = SunOver(AppDelegate.currentGame.planetName);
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

    /// <summary>Behind the glass of a list it doesn't glare: of that no more than a grey spot would be seen.</summary>
    void ShadeSun()
    {
        if (!parentIsSun || parentPlanet?.Get<Flare>() is not { } sun || Camera.Main is not { } eye) return;
        var isBehindList = buttonsOntopRow && eye.ToScreen(sun.Node.Position).X < Screen.Width / 2f;
        sun.Brightness = float.Lerp(sun.Brightness, sunBrightness * (isBehindList ? 0.2f : 1), 0.1f);
    }

    /// <summary>The interface comes back, and the world goes to its side of the screen.</summary>
    public void returnFromPlanetView()
    {
        const float Duration = 1;
        SetInput(headerButtonObject, true);
        if (isRotatingWorld) disableTouchRotation();
        isInViewPlanetMode = false;
        activateWorldkillerProgressView(true);
        foreach (var view in Menus) Fade(view, isIn: true, Duration);
        ClickDelay(Duration); // not before it is there
        Fade(ViewPlanetButtonField, isIn: false, Duration, shouldDestroy: true);
        Frame(0.8f, 1.5f, Duration);
        if (pointLight.Exists()) Begin(pointLight, pointLight.animateRotation(new(0, 100, 0), Duration));
        if (worldSphere.Exists()) worldSphere.RotationSpeed = 1;
    }

    /// <summary>Brings the world to a place, and the eye and the stars to a size.</summary>
    void Frame(float size, float x, float duration)
    {
        if (Scenes.Find("Main Camera")?.Get<Camera>() is { } camera) Begin(camera, camera.animateCameraScale(size, duration));
        if (Scenes.Find("Background Image") is { } stars) Begin(stars, stars.animateScale(size, duration));
        if (worldSphere.Exists()) StartRoutine(worldSphere.animatePosition(x, 0, 0, duration));
    }

    internal static void SetInput(Node? view, bool takesInput)
    {
        if (view.Exists()) view.GetOrAdd<CanvasGroup>().TakesTouches = takesInput;
    }
}
