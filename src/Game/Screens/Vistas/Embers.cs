using System.Numerics;

namespace Verdanova.Game;

/// <summary>Sparks that rise from lava.</summary>
sealed class Embers : Component
{
    Particles sparks = null!;

    protected override void OnStart()
    {
        sparks = Node.Add<Particles>();
        sparks.Count = 1500;
        sparks.Size = 0.05f;
        sparks.Color = new(1, 0.55f, 0.16f);
    }

    protected override void OnFrame()
    {
        // The wind changes all the time.
        var time = Time.SinceStart * 0.15;
        var wind = new Vector3(Noise.At(0, time) * 3 - 1, 1.6f, Noise.At(time, 0) - 0.5f);
        sparks.Drift += wind * Time.Step;
    }
}
