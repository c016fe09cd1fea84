using System.Numerics;

namespace Verdanova.Game;

public sealed partial class WaterLavaAdnIce
{
    /// <summary>Snow that falls in front of the camera and drifts in the wind.</summary>
    public sealed class Snow : Component
    {
        public const int SNOW_NUM = 16000;

        /// <summary>Half the edge length of the cube that the snow fills.</summary>
        public float range = 16;

        /// <summary>How far the snow has moved, wrapped to the size of the cube.</summary>
        public Vector3 move_;

        Particles flakes = null!;

        protected override void OnStart()
        {
            flakes = Node.Add<Particles>();
            flakes.Count = SNOW_NUM;
            flakes.Range = range;
            flakes.Size = 0.1f;
        }

        protected override void OnFrame()
        {
            // The wind changes all the time.
            var time = Time.SinceStart * 0.1;
            var wind = new Vector3((Noise.At(0, time) - 0.5f) * 10, -2, (Noise.At(time, 0) - 0.5f) * 10);
            move_ += wind * Time.Step;
            for (var axis = 0; axis < 3; axis++)
                move_[axis] -= MathF.Floor(move_[axis] / (2 * range)) * 2 * range;
            flakes.Drift = move_;
        }
    }
}
