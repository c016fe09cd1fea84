using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Plays a dream in which the globe of the player's world turns green in half a minute. The world itself doesn't change.
/// Afterward, the game returns to the main menu or, if the player ends the dream early, to the hub.
/// </summary>
public sealed class NoviceCoursePlanetShow : Component, IKeyboardNavigation
{
    /// <summary>How long the globe takes to change, and how long it stays on the screen afterward, in seconds.</summary>
    const float ChangeDuration = 25, RestDuration = 4;

    WorldSphere globe = null!;

    protected override void OnStart()
    {
        globe = Node.Get<WorldSphere>()!;
        StartCoroutine(PlayPreview());
    }

    IEnumerator PlayPreview()
    {
        for (var elapsed = 0f; elapsed < ChangeDuration; elapsed += Time.Step)
        {
            ChangeGlobe(progress: elapsed / ChangeDuration);
            yield return null;
        }
        yield return Wait.Seconds(RestDuration);
        yield return FadeToScene(nameof(MainMenu));
    }

    /// <summary>Gradually turns the globe into a living world: first air, then water, and then life, which needs both.</summary>
    /// <param name="progress">The progress of the change, from 0 to 1.</param>
    void ChangeGlobe(float progress)
    {
        const double FullCover = 1, BreathableOxygen = 0.21;
        const double LittleIce = 0.9; // 1 means no ice
        var world = QVGame.Current;
        var idealWaterLevel = world.idealSeaLevel / world.elevationRange;

        var airProgress = GetPhaseProgress(progress, start: 0, end: 0.5f);
        var waterProgress = GetPhaseProgress(progress, start: 0.2f, end: 0.75f);
        var lifeProgress = GetPhaseProgress(progress, start: 0.4f, end: 1);

        // SetLevels only affects drawing. The level properties keep the values of the real world, which the dream starts from.
        globe.SetLevels(
            water: Interpolate(globe.WaterLevel, idealWaterLevel, waterProgress),
            bio: Interpolate(globe.BioLevel, FullCover, lifeProgress),
            spread: Interpolate(globe.BioSpread, FullCover, lifeProgress),
            ice: Interpolate(globe.IceLevel, LittleIce, waterProgress),
            lava: 0,
            clouds: Interpolate(globe.CloudLevel, FullCover, airProgress),
            oxygen: Interpolate(globe.CloudColorLevel, BreathableOxygen, airProgress));
    }

    /// <summary>Returns the progress of a phase, from 0 to 1.</summary>
    /// <param name="progress">The progress of the entire change, which the phase is part of.</param>
    static double GetPhaseProgress(float progress, float start, float end) =>
        Curve.SmoothStep(Math.Clamp((progress - start) / (end - start), 0, 1));

    static double Interpolate(double from, double to, double amount) => from + (to - from) * amount;

    static IEnumerator FadeToScene(string scene)
    {
        yield return FadeOverlay.FadeIn(FadeOverlay.Add(0));
        Scenes.Load(scene);
    }

    /// <summary>Ends the dream early and returns to the hub.</summary>
    public void End()
    {
        StopCoroutines();
        StartCoroutine(FadeToScene(nameof(GameViewController)));
    }

    bool IKeyboardNavigation.GoBack()
    {
        End();
        return true;
    }
}
