using System.Collections;

namespace Verdanova.Game;

/// <summary>The screens of a place, before the world that it is on: at dusk, where the player has just seen it in the hub.</summary>
/// <param name="isCentered">Or else in the middle, where it fills the height of the stage.</param>
sealed class CityScene<T>(bool isCentered = false) : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        AddEye("Main Camera", order: 0, "Sky");
        Starfield.Hang("Sky", isDim: true);
        var eye = AddEye("World Camera", order: 1, "Default", "BlueMars");
        (eye.Background, eye.Still) = (null, 0.5f);
        new Node("Main light") { LocalAngles = isCentered ? new(12, 42, 0) : HubScene.Daylight }.Add<Light>().Strength = 0.35f;
        eye.Node.Add<Gaze>().IsCentered = isCentered;
    }

    static Camera AddEye(string name, int order, params string[] layers)
    {
        var eye = new Node(name).Add<Camera>();
        (eye.Size, eye.Order) = (0.8f, order);
        eye.Layers.UnionWith(layers);
        return eye;
    }

    /// <summary>Brings the globe back, which only the hub keeps by itself.</summary>
    sealed class Gaze : Component
    {
        /// <summary>Of the world, in heights of the stage.</summary>
        const float Radius = 0.56f;

        public bool IsCentered { get; set; }

        protected override void OnStart()
        {
            var isNew = !AppDelegate.currentWorldSphere.Exists();
            var globe = AppDelegate.currentGame.planetNodeInScene();
            var ball = globe.planetSphere!;
            globe.Node.Active = ball.Active = true;
            if (isNew) globe.Move(1.5f, 0, 0);
            if (!globe.IsFinished) StartRoutine(ShowFinerOne(globe));
            if (!IsCentered) return;
            Node.Position = ball.Position with { Z = Node.Position.Z };
            Node.Get<Camera>()!.Size = ball.LocalScale.X / 4 / Radius;
        }

        IEnumerator ShowFinerOne(WorldSphere globe)
        {
            yield return Wait.Until(() => !globe.Exists() || globe.IsFinished);
            Node.Get<Camera>()!.ForgetStill();
        }
    }
}
