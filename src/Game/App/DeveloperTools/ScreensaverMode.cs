using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Terraforms the current world within a set time, so that a video of it can be recorded. Starts when the hub opens, and
/// overwrites the world. The object is inactive until the caller activates it.
/// </summary>
public sealed class ScreensaverMode : Component
{
    readonly record struct TargetPlanetStats(float temperature, float pressure, float oxygen, float water, float biomass);

    public (int Minutes, int Seconds) animationLength = (1, 30);
    public int animationLengthInSeconds;

    /// <summary>How fast the night passes, in degrees per second.</summary>
    public float speedUpNightRate = 60;

    public Node? mainLight;
    public bool terraforming;

    protected override void OnCreate()
    {
        if (!DeveloperTools.AreEnabled)
        {
            Node.Destroy();
        }
        else
        {
            Node.SurvivesSceneChanges = true;
            Node.Active = false;
        }
    }

    protected override void OnStart() => StartCoroutine(Terraform());

    IEnumerator Terraform()
    {
        yield return Wait.Until(static () => Scenes.Active == nameof(GameViewController) && !Scenes.IsLoading);
        terraforming = true;
        mainLight = Scenes.Find("Main light");
        if (mainLight != null)
            mainLight.WorldAngles = new(0, 255, 0);
        StartCoroutine(HurryNight());

        var world = AppDelegate.currentGame;
        var from = new TargetPlanetStats((float)world.baseHeat, (float)world.airPressure, (float)world.oxygenContent,
            (float)world.baseSeaLevel, (float)world.biomass);
        var to = new TargetPlanetStats(temperature: 287_000, pressure: 100_000, oxygen: 210_000, (float)world.idealSeaLevel,
            biomass: (int)world.planetSize / 3f * 900_000);
        animationLengthInSeconds = animationLength.Minutes * 60 + animationLength.Seconds;

        yield return Change(animationLengthInSeconds / 2f, fraction =>
        {
            world.baseHeat = float.Lerp(from.temperature, to.temperature, fraction);
            world.airPressure = float.Lerp(from.pressure, to.pressure, fraction);
            world.oxygenContent = float.Lerp(from.oxygen, to.oxygen, fraction);
        });
        yield return Change(animationLengthInSeconds / 4f,
            fraction => world.baseSeaLevel = float.Lerp(from.water, to.water, fraction));
        yield return Change(animationLengthInSeconds / 4f,
            fraction => world.biomass = float.Lerp(from.biomass, to.biomass, fraction));

        terraforming = false;
        Log.Info("Finished terraforming");
    }

    static IEnumerator Change(float duration, Action<float> set)
    {
        for (var time = Time.Step; time < duration; time += Time.Step)
        {
            set(time / duration);
            yield return null;
        }
        set(1);
    }

    IEnumerator HurryNight()
    {
        while (terraforming && mainLight.Exists())
        {
            if (mainLight.Forward is { X: < 0, Z: < 0 })
                mainLight.Rotate(new(0, -speedUpNightRate * Time.Step, 0), aboutWorldAxes: true);
            yield return null;
        }
    }
}
