using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// A rotating globe, which shows a world and its atmosphere as seen from space. The levels of water, ice, clouds, and so on are
/// set on two materials, whose shaders draw the globe accordingly (<see cref="PlanetShaders"/>).
/// </summary>
public sealed partial class WorldSphere : Component
{
    const float DensestClouds = 2;

    static readonly Color[] cityColors = [new(255 / 255f, 173 / 255f, 31 / 255f), Color.White,
        new(31 / 255f, 203 / 255f, 255 / 255f)];

    /// <summary>The globe that all screens share. It shows the world in play, and survives scene changes.</summary>
    public static WorldSphere? Shown { get; set; }
    /// <summary>The rotating node of the globe that all screens share.</summary>
    public static Node? ShownPlanet { get; set; }

    public string planetName = "";

    /// <summary>
    /// The ID of the game that the globe shows, which has its own maps if the ground has melted. Null or empty for a world in its
    /// original state.
    /// </summary>
    public string? gameID;

    /// <summary>The rotating node, which draws the surface. Its child <see cref="outerGlow"/> draws the atmosphere.</summary>
    public Node? planetSphere;
    public Node? outerGlow;

    /// <summary>Whether the globe is shown so small that coarse textures are enough.</summary>
    public bool isSmall;

    /// <summary>
    /// Whether the levels change smoothly in every frame, as when a dead world comes to life. The ground is then drawn anew for
    /// each frame instead of being cached, which is slower. Set this before the globe is created.
    /// </summary>
    public bool isAwakening;

    /// <summary>Whether this is the globe that all screens share (<see cref="Shown"/>).</summary>
    public bool isCached;

    /// <summary>In degrees per second.</summary>
    public float RotationSpeed = 10;
    public bool retrogradeRotation;

    /// <summary>Whether a dead world comes to life within about half a minute, as in a trailer.</summary>
    public bool shouldAnimate;
    /// <summary>The time since the animation started, in seconds.</summary>
    public float AnimationProgress;
    public bool shouldAddNormal = true;

    /// <summary>
    /// The levels at which the globe was created, where an ice level of 1 means no ice. The materials hold the current levels.
    /// </summary>
    public double WaterLevel, BioLevel, BioSpread, IceLevel, CloudLevel, CloudColorLevel, LavaLevel, ScienceLevel;

    /// <summary>The places and villages that existed when the globe was created.</summary>
    public List<QVSite> sites = [];
    public List<QVSite> villages = [];

    public Material surfaceMaterial = null!;
    public Material outerGlowMaterial = null!;

    /// <summary>Whether the globe is updated in every frame to match the world in play.</summary>
    public bool shouldUpdatePlanet;

    public bool flatPlanetEnabled;

    /// <summary>The scale that <see cref="RestorePlanetScale"/> restores, or 0 if there is none.</summary>
    public float backupScale;

    /// <summary>The radius of the globe's collider. The visible globe has a radius of 0.5.</summary>
    public float colliderRadius;

    /// <summary>Creates the globe in the center of the stage.</summary>
    internal void Create(GlobeState state, bool useCaching = false)
    {
        planetName = state.PlanetName;
        gameID = state.GameId;
        sites = state.Sites;
        villages = state.Villages;
        retrogradeRotation = state.IsRetrograde;
        BioLevel = state.Biomass;
        BioSpread = state.BiomassSpread;
        WaterLevel = state.Water;
        IceLevel = state.Ice;
        CloudLevel = state.Clouds;
        CloudColorLevel = state.Oxygen;
        ScienceLevel = state.Science;
        LavaLevel = state.Lava;
        CreateWorld(useCaching);
    }

    /// <summary>
    /// Switches the globe to another game on the same planet, in which the places are different and the ground may have melted.
    /// </summary>
    internal void ShowOtherWorld(QVGame world)
    {
        gameID = world.gameID;
        sites = world.allSites();
        villages = world.allVillages();
        retrogradeRotation = world.retrogradeRotation;
        AddTextures();
        CityLightsRenderer.Refresh();
        highwayGameID = "";
    }

    /// <summary>Creates the globe from its levels, in the center of the stage.</summary>
    public void CreateWorld(bool useCaching)
    {
        CloudLevel = Math.Min(CloudLevel, DensestClouds);
        planetSphere = new Node(planetName);
        outerGlow = new Node("outerGlow", planetSphere) { Layer = "BlueMars", LocalScale = new(0.99f) };
        Resize(1);
        surfaceMaterial = CreateSurface(planetSphere);
        outerGlowMaterial = CreateAtmosphere(outerGlow);
        AddTextures();
        SetLevels(WaterLevel, BioLevel, BioSpread, IceLevel, LavaLevel, CloudLevel, CloudColorLevel);
        colliderRadius = 0.5f;
        if (useCaching)
            BecomeCached();
    }

    Material CreateSurface(Node node)
    {
        var material = new Material(isAwakening ? "Planet.Awakening" : "Custom/PlanetShaderNew");
        material.Set("_WaterColor", QVConstants.QVWorldMakerWaterColor);
        material.Set("_ShallowsColor", QVConstants.QVWorldMakerShallowWaterColor);
        SetLamps(material, ScienceLevel);
        var sphere = node.Add<Sphere>();
        sphere.Material = material;
        return sphere.Material!; // the sphere's own copy, because changes to the original have no effect on it
    }

    static Material CreateAtmosphere(Node node)
    {
        var sphere = node.Add<Sphere>();
        sphere.Halo = PlanetShaders.AirHeight;
        sphere.Material = new Material("Brightwell/PlanetGlow");
        return sphere.Material!;
    }

    /// <summary>Updates the globe to match the current state of the world in play.</summary>
    public void SetPlanetLevels()
    {
        var world = QVGame.Current;
        SetLamps(surfaceMaterial, world.scienceLevel());
        SetLevels(
            water: RoundLevel(world.oceanTotalRatio()),
            bio: RoundLevel(world.biomassOpacity()),
            spread: RoundLevel(world.biomassSpread()),
            ice: RoundLevel(1 - world.iceLevel()),
            lava: RoundLevel(world.lavaRatio()),
            clouds: Math.Min(world.airPressureRatio(), DensestClouds),
            oxygen: world.oxygenRatio());

        // Ignores changes that are too small to be seen, because every change redraws the whole ground.
        static double RoundLevel(double level) => Math.Round(level, 3);
    }

    /// <summary>Sets the color of city lights, which changes from orange through white to blue as science advances.</summary>
    static void SetLamps(Material surface, double science)
    {
        var color = ColorAtPositionBetweenColors(cityColors, (float)science);
        surface.Set("_CitiesColor", color);
    }

    internal void SetLevels(double water, double bio, double spread, double ice, double lava, double clouds, double oxygen)
    {
        surfaceMaterial.Set("WaterLevel", (float)water);
        surfaceMaterial.Set("BioOpacity", (float)bio);
        surfaceMaterial.Set("BioSpread", (float)spread);
        surfaceMaterial.Set("IceLevel", (float)ice);
        surfaceMaterial.Set("LavaLevel", (float)lava);
        surfaceMaterial.Set("CloudLevel", (float)clouds);
        ShowOvercast();
        surfaceMaterial.Set("OxygenLevel", (float)oxygen);
        outerGlowMaterial.Set("_GlowGrow", GlowGrow((float)clouds));
        outerGlowMaterial.Set("OxygenLevel", (float)oxygen);
        outerGlowMaterial.Set("CloudLevel", (float)clouds);
    }

    /// <summary>
    /// Returns how strongly the atmosphere glows, where 1 means not at all. The glow increases with the amount of air, but fades
    /// above a cloud level of 1.5, because clouds hide it.
    /// </summary>
    internal static float GlowGrow(float clouds)
    {
        const float Strength = 0.025f, FadeStart = 1.5f, FadeEnd = 2;
        if (clouds < FadeStart) return 1 + Strength * clouds;
        return Math.Max(0, 1 + (FadeEnd - clouds) * 3 * Strength);
    }

    /// <summary>Makes this the globe that all screens share. Destroys the previous one if it shows another planet.</summary>
    void BecomeCached()
    {
        if (Shown.Exists() && Shown.planetName != planetName)
        {
            Shown.Node.Destroy();
            if (ShownPlanet.Exists())
                ShownPlanet.Destroy();
        }

        isCached = true;
        highwayGameID = "";
        Shown = this;
        ShownPlanet = planetSphere;
        Node.SurvivesSceneChanges = true;
        planetSphere!.SurvivesSceneChanges = true;
    }

    protected override void OnCreate()
    {
        shouldUpdatePlanet = Scenes.Active == "GameViewController";
        flatPlanetEnabled = QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
    }

    protected override void OnEnable() => Scenes.Loaded += HideElsewhere;
    protected override void OnDisable() => Scenes.Loaded -= HideElsewhere;

    /// <summary>
    /// Hides the shared globe when a screen other than the hub or the victory screen opens. Screens that need the globe show it
    /// again themselves.
    /// </summary>
    void HideElsewhere(string scene)
    {
        if (!isCached || !ShownPlanet.Exists() || scene is "GameViewController" or "VictoryViewController") return;

        ShownPlanet.Active = false;
        if (!Shown.Exists()) return;

        Shown.StopCoroutines(); // otherwise, running animations would move the globe on the next screen
        Shown.Node.Active = false;
    }

    protected override void OnFrame()
    {
        if (!planetSphere.Exists()) return;

        ShowFinerTextures();

        const int CloudPeriod = 250; // the time in which the clouds move once around the globe, in seconds
        var direction = retrogradeRotation ? 1 : -1;
        planetSphere.Rotate(new Vector3(0, direction * RotationSpeed * Time.Step, 0));
        var cloudOffset = (float)(direction * Time.SinceStart / CloudPeriod % 1);
        surfaceMaterial.SetOffset("_CloudMap", new Vector2(cloudOffset, 0));

        if (shouldAnimate)
            Animate();
        if (shouldUpdatePlanet && QVGame.Current.planetName != "")
            SetPlanetLevels();
    }

    void Animate()
    {
        AnimationProgress += Time.Step;
        var progress = AnimationProgress / 25;
        surfaceMaterial.Set("BioLevel", Math.Clamp((progress - 0.8f) * 1.75f, 0, 1));
        surfaceMaterial.Set("WaterLevel", Math.Clamp(progress - 0.7f, 0, 0.2f));
        surfaceMaterial.Set("CloudLevel", Math.Clamp((progress - 0.2f) * 1.5f, 0, 1));
        CloudColorLevel = Math.Clamp(0.2f * progress, 0, 0.2f);
        surfaceMaterial.Set("OxygenLevel", (float)CloudColorLevel);
        surfaceMaterial.Set("IceLevel", Math.Max(surfaceMaterial.GetNumber("IceLevel"), 0.65f) - Time.Step / 50);
    }
}
