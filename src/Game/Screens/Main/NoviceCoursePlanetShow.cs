using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// A dream: in half a minute the world becomes what it could be. Then the game opens on its title, and the world is as it was. Who
/// wakes up earlier is back on it.
/// </summary>
public sealed class NoviceCoursePlanetShow : Component, IAnswersKeys
{
    const float Duration = 25, Rest = 4;

    WorldSphere globe = null!;

    protected override void OnStart()
    {
        globe = Node.Get<WorldSphere>()!;
        StartRoutine(Dream());
    }

    IEnumerator Dream()
    {
        var world = QVGame.Current;
        var ocean = world.idealSeaLevel / world.elevationRange;
        for (var elapsed = 0f; elapsed < Duration; elapsed += Time.Step)
        {
            // Air first, then water, then what lives from both.
            var (air, water, life) = (Part(0, 0.5f), Part(0.2f, 0.75f), Part(0.4f, 1));
            globe.SetLevels(Grow(globe.WaterLevel, ocean, water), Grow(globe.BioLevel, 1, life), Grow(globe.BioSpread, 1, life),
                Grow(globe.IceLevel, 0.9, water), 0, Grow(globe.CloudLevel, 1, air), Grow(globe.CloudColorLevel, 0.21, air));
            yield return null;

            double Part(float from, float to) => Curve.Smooth(Math.Clamp((elapsed / Duration - from) / (to - from), 0, 1));
        }
        yield return Wait.Seconds(Rest);
        yield return WakeUp(nameof(MainMenu));

        static double Grow(double from, double to, double part) => from + (to - from) * part;
    }

    static IEnumerator WakeUp(string scene)
    {
        yield return Curtain.Close(Curtain.Hang(0));
        Scenes.Load(scene);
    }

    /// <summary>Before its time.</summary>
    public void End()
    {
        StopRoutines();
        StartRoutine(WakeUp(nameof(GameViewController)));
    }

    bool IAnswersKeys.GoBack()
    {
        End();
        return true;
    }
}
