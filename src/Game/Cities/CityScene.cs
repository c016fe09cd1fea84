using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Where a world is behind a screen.</summary>
/// <param name="Radius">In heights of the stage.</param>
/// <param name="Place">Of its middle, in parts of the screen to the right of and above the screen's own.</param>
/// <param name="Light">1 is the light of day.</param>
/// <param name="Detail">The part of the screen's pixels in each direction that it is painted with.</param>
sealed record Framing(float Radius, Vector2 Place, float Light, float Detail)
{
    /// <summary>At dusk, as large as the stage.</summary>
    public static readonly Framing Centered = new(0.56f, default, 0.35f, 0.5f);
}

/// <summary>The screens of a place, before the world that it is on: at dusk, where the player knows it from the hub.</summary>
/// <param name="place">There, whatever screen had the globe last.</param>
/// <param name="framing">Or else seen like this.</param>
sealed class CityScene<T>(GlobePlace place, Framing? framing = null) : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        AddCamera("Main Camera", order: 0, "Sky");
        Starfield.AddBackground("Sky", isDim: true);
        var eye = AddCamera("World Camera", order: 1, "Default", "BlueMars");
        (eye.Background, eye.CacheScale) = (null, framing?.Detail ?? 0.5f);
        new Node("Main light") { LocalAngles = framing != null ? new(12, 42, 0) : HubScene.Daylight }.Add<Light>().Strength = framing?.Light ?? 0.35f;
        var gaze = eye.Node.Add<GlobeCamera>();
        (gaze.Place, gaze.Framing) = (place, framing);
    }

    static Camera AddCamera(string name, int order, params string[] layers)
    {
        var eye = new Node(name).Add<Camera>();
        (eye.Size, eye.Order) = (0.8f, order);
        eye.Layers.UnionWith(layers);
        return eye;
    }

    /// <summary>Brings the globe back, which only the hub keeps by itself.</summary>
    sealed class GlobeCamera : Component
    {
        public GlobePlace Place { get; set; }
        public Framing? Framing { get; set; }

        protected override void OnStart()
        {
            var globe = AppDelegate.currentGame.planetNodeInScene();
            var ball = globe.planetSphere!;
            globe.Node.Active = ball.Active = true;
            globe.Put(Place);
            if (!globe.IsFinished) StartCoroutine(RedrawWhenGlobeFinished(globe));
            if (Framing == null) return;
            var eye = Node.Get<Camera>()!;
            eye.Size = ball.LocalScale.X / 4 / Framing.Radius;
            var distance = Framing.Place * Screen.Size * (2 * eye.Size / Screen.StageHeight);
            Node.Position = new(ball.Position.X - distance.X, ball.Position.Y - distance.Y, Node.Position.Z);
        }

        IEnumerator RedrawWhenGlobeFinished(WorldSphere globe)
        {
            yield return Wait.Until(() => !globe.Exists() || globe.IsFinished);
            Node.Get<Camera>()!.InvalidateCache();
        }
    }
}
