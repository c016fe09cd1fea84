using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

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
    /// <summary>The angles of the light if the screen has a framing of its own.</summary>
    static readonly Vector3 framedLightAngles = new(12, 42, 0);

    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        AddCamera("Main Camera", order: 0, "Sky");
        Starfield.AddBackground("Sky", isDim: true);
        AddGlobeCamera();
        AddLight();
    }

    /// <summary>Adds a camera that draws the globe over the sky.</summary>
    void AddGlobeCamera()
    {
        var camera = AddCamera("World Camera", order: 1, "Default", "BlueMars");
        camera.Background = null;
        camera.CacheScale = framing?.Detail ?? Framing.LowDetail;
        var globeCamera = camera.Node.Add<GlobeCamera>();
        globeCamera.Place = place;
        globeCamera.Framing = framing;
    }

    void AddLight()
    {
        var angles = framing == null ? HubScene.Daylight : framedLightAngles;
        var light = new Node("Main light") { LocalAngles = angles }.Add<Light>();
        light.Strength = framing?.Light ?? Framing.DimLight;
    }

    static Camera AddCamera(string name, int order, params string[] layers)
    {
        var camera = new Node(name).Add<Camera>();
        camera.Size = HubScene.CameraSize;
        camera.Order = order;
        camera.Layers.UnionWith(layers);
        return camera;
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
            var globe = AppDelegate.currentGame.PrepareSharedGlobe();
            var globeNode = globe.planetSphere!;
            globe.Node.Active = true;
            globeNode.Active = true;
            globe.Put(Place);

            if (!globe.IsFinished)
                StartCoroutine(RedrawWhenGlobeFinished(globe));
            if (Framing != null)
                Frame(globeNode, Framing);
        }

        /// <summary>Zooms and moves the camera so that the globe has the size and position of a framing.</summary>
        void Frame(Node globeNode, Framing framing)
        {
            // The size of a camera is half the height that it shows. The radius of the globe is half its scale.
            var camera = Node.Get<Camera>()!;
            camera.Size = globeNode.LocalScale.X / 4 / framing.Radius;
            var unitsPerPixel = 2 * camera.Size / Screen.StageHeight;
            var offset = framing.Offset * Screen.Size * unitsPerPixel;
            Node.Position = new(globeNode.Position.X - offset.X, globeNode.Position.Y - offset.Y, Node.Position.Z);
        }

        IEnumerator RedrawWhenGlobeFinished(WorldSphere globe)
        {
            yield return Wait.Until(() => !globe.Exists() || globe.IsFinished);
            Node.Get<Camera>()!.InvalidateCache();
        }
    }
}
