using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The size, position, and lighting of the globe behind a screen.</summary>
/// <param name="Radius">The radius of the globe, as a fraction of the stage's height.</param>
/// <param name="Place">
/// The offset of the globe's center from the center of the screen, as a fraction of the screen's size. Y points up.
/// </param>
/// <param name="Light">The brightness of the light. Daylight is 1.</param>
/// <param name="Detail">
/// The resolution at which the globe is drawn, as a fraction of the screen's resolution in each direction.
/// </param>
sealed record Framing(float Radius, Vector2 Place, float Light, float Detail)
{
    /// <summary>A dimly lit globe that fills the height of the stage, in the center of the screen.</summary>
    public static readonly Framing Centered = new(0.56f, default, 0.35f, 0.5f);
}

/// <summary>
/// A screen with the globe of the current world behind it. By default, the globe is dimly lit, and appears where the player knows
/// it from the hub.
/// </summary>
/// <param name="place">
/// The position and size of the globe on the stage. They are set again whenever the screen opens, because other screens may have
/// changed them.
/// </param>
/// <param name="framing">How the globe appears on the screen, or null for the default.</param>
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

    /// <summary>
    /// Shows the globe behind the screen. The globe hides itself when most screens open, so they have to show it again.
    /// </summary>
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
