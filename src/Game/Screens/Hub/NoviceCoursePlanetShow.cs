using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// A dream that shows in half a minute what the world could become. Then the main menu opens, and the world is unchanged. If the
/// player ends the dream early, the main screen opens instead.
/// </summary>
public sealed class NoviceCoursePlanetShow : Component, IKeyboardNavigation
{
    const float Duration = 25, Rest = 4;

    WorldSphere globe = null!;

    protected override void OnStart()
    {
        globe = Node.Get<WorldSphere>()!;
        StartCoroutine(PlayPreview());
    }

    IEnumerator PlayPreview()
    {
        var world = QVGame.Current;
        var ocean = world.idealSeaLevel / world.elevationRange;
        for (var elapsed = 0f; elapsed < Duration; elapsed += Time.Step)
        {
            // First the air changes, then the water, then life, which needs both.
            var (air, water, life) = (Part(0, 0.5f), Part(0.2f, 0.75f), Part(0.4f, 1));
            globe.SetLevels(Grow(globe.WaterLevel, ocean, water), Grow(globe.BioLevel, 1, life), Grow(globe.BioSpread, 1, life),
                Grow(globe.IceLevel, 0.9, water), 0, Grow(globe.CloudLevel, 1, air), Grow(globe.CloudColorLevel, 0.21, air));
            yield return null;

            double Part(float from, float to) => Curve.SmoothStep(Math.Clamp((elapsed / Duration - from) / (to - from), 0, 1));
        }
        yield return Wait.Seconds(Rest);
        yield return LeaveToScene(nameof(MainMenu));

        static double Grow(double from, double to, double part) => from + (to - from) * part;
    }

    static IEnumerator LeaveToScene(string scene)
    {
        yield return FadeOverlay.FadeIn(FadeOverlay.Add(0));
        Scenes.Load(scene);
    }

    /// <summary>Ends the dream early, and returns to the main screen.</summary>
    public void End()
    {
        StopCoroutines();
        StartCoroutine(LeaveToScene(nameof(GameViewController)));
    }

    bool IKeyboardNavigation.GoBack()
    {
        End();
        return true;
    }
}
