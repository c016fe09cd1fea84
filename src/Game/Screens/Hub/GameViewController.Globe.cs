namespace Verdanova.Game;

// The globe of the world.
public sealed partial class GameViewController
{
    /// <summary>How fast the globe rotates in the hub and in the planet view, in degrees per second.</summary>
    const float GlobeSpin = 1, PlanetViewGlobeSpin = 10;

    /// <summary>The component that controls the globe. The globe itself is drawn by <see cref="GlobeNode"/>.</summary>
    internal WorldSphere? globe;

    /// <summary>The node that draws the globe, or null if there is no globe.</summary>
    Node? GlobeNode => globe.Exists() && globe.planetSphere.Exists() ? globe.planetSphere : null;

    protected override void OnFrame()
    {
        if (GlobeNode is { } globeNode)
        {
            if (isRotatingWorld && !IsGlobeCovered)
            {
                HandleDrag(globeNode);
                HandleWheel();
            }
            PlaceSky(globeNode.Position);
        }

        if (isSkyMoving)
        {
            TurnSky();
            UpdateAsteroidCountdown();
        }
        DimSunBehindList();
    }

    /// <summary>Shows the globe of the current world and the sun, planet, or moon in the world's sky.</summary>
    void UpdateGlobe()
    {
        var isShowingCity = GetPanel<CitiesPanel>().IsOpen && globe.Exists();
        if (isShowingCity) return;

        var world = AppDelegate.currentGame;
        globe = world.PrepareSharedGlobe();
        globe.shouldUpdatePlanet = true; // was false if another screen created the globe
        globe.Move(GlobePlace.AtEdge.X, 0, 0);
        globe.RestorePlanetScale();
        if (selectedCity != null)
            rotateToCityAnimated(selectedCity, animated: false);
        var isHeaderHidden = headerBar.Get<CanvasGroup>()?.Alpha == 0; // as in the planet view
        SetGlobeSpin(isHeaderHidden ? PlanetViewGlobeSpin : GlobeSpin);
        ShowSkyBody(world.planetName);
    }

    /// <summary>Stops the globe from spinning and turns it so that a city or other site faces the player.</summary>
    public void rotateToCityAnimated(QVSite site, bool animated)
    {
        if (!globe.Exists()) return;

        globe.RotationSpeed = 0;
        var longitude = (site.x - 0.5) * 2 * 180; // x ranges from 0 to 1 across the map
        var yaw = (float)(longitude + 90);
        if (animated)
            StartCoroutine(globe.animateRotation(0, yaw, 0, duration: 0.5f));
        else
            globe.Rotate(0, yaw, 0);
    }

    void SetGlobeSpin(float speed)
    {
        if (globe.Exists())
            globe.RotationSpeed = speed;
    }

    /// <summary>Moves the globe to a position beside a panel.</summary>
    /// <param name="tilt">The roll of the camera, in degrees. Some panels show the globe at another edge of the screen.</param>
    internal void MoveGlobe(float x, float duration, float tilt = 0)
    {
        if (globe.Exists())
            StartCoroutine(globe.animatePosition(x, 0, 0, duration));
        Tilt(Scenes.Find(HubScene.MainCamera), tilt, duration);
        Tilt(Background, tilt, duration); // keeps the stars in place on the screen
        LimitFrameRateWhenTilted(tilt, duration);
    }

    void Tilt(Node? view, float degrees, float duration)
    {
        if (view != null)
            Animate((view, nameof(MoveGlobe)), view.animateRotation(new(0, 0, degrees), duration));
    }

    /// <summary>
    /// Limits the scene to 10 frames per second once the camera is tilted. The globe then fills the screen and is slow to draw,
    /// but lists cover most of it.
    /// </summary>
    /// <param name="duration">How long the camera takes to tilt, in seconds.</param>
    void LimitFrameRateWhenTilted(float tilt, float duration)
    {
        const float NoCache = 0, FullResolution = 1;
        if (Camera.Main is not { } camera) return;

        camera.CacheScale = NoCache;
        Animate(nameof(Camera.CacheScale), RunWithDelay(duration, () =>
        {
            camera.CacheScale = tilt == 0 ? NoCache : FullResolution;
            camera.CacheLifetime = 0.1f;
        }));
    }
}
