using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// A world as it is seen from space: a turning globe with its air. The levels go into two materials by name, and what the globe
/// looks like follows from them (<see cref="PlanetShaders"/>).
/// </summary>
public sealed partial class WorldSphere : Component
{
    const float DensestClouds = 2;

    static readonly Color[] cityColors = [new(255 / 255f, 173 / 255f, 31 / 255f), Color.White, new(31 / 255f, 203 / 255f, 255 / 255f)];

    /// <summary>The globe of the world in view, which outlives its screen, and what turns and lights it.</summary>
    public static WorldSphere? Shown { get; set; }
    public static Node? ShownPlanet { get; set; }

    public string planetName = "";

    /// <summary>The world whose own maps it shows; none for a body as it was before anybody came.</summary>
    public string? gameID;

    /// <summary>What turns: the ball itself, and around it the air, which is its child.</summary>
    public Node? planetSphere;
    public Node? outerGlow;

    /// <summary>One of many on a screen, which need no fine maps.</summary>
    public bool isSmall;

    /// <summary>Its levels change in every frame, and smoothly, which takes more time for each picture.</summary>
    public bool isAwakening;

    /// <summary>It is the application's globe, which outlives the screens.</summary>
    public bool isCached;

    /// <summary>In degrees per second.</summary>
    public float RotationSpeed = 10;
    public bool retrogradeRotation;

    /// <summary>For a show: in half a minute a dead world comes to life.</summary>
    public bool shouldAnimate;
    public float AnimationProgress;
    public bool shouldAddNormal = true;

    /// <summary>As it was made; afterwards the materials have the current levels.</summary>
    public double WaterLevel, BioLevel, BioSpread, IceLevel, CloudLevel, CloudColorLevel, LavaLevel, ScienceLevel;

    /// <summary>What there was when it was made.</summary>
    public List<QVSite> sites = [];
    public List<QVSite> villages = [];

    public Material surfaceMaterial = null!;
    public Material outerGlowMaterial = null!;

    /// <summary>It follows the world in play.</summary>
    public bool shouldUpdatePlanet;

    public bool flatPlanetEnabled;

    /// <summary>What was its size before it was zoomed; 0 if it was not.</summary>
    public float backupScale;

    /// <summary>Of the ball that can be touched; the visible one has 0.5.</summary>
    public float colliderRadius;

    public void Populate(string aPlanetName, double aBioLevel, double aBioSpread, double aWaterLevel, double aIceLevel, double aCloudLevel,
        double aCloudColorLevel, double aScienceLevel, double aLavaLevel, List<QVSite> aSites, List<QVSite> aVillages,
        bool aRetrogradeRotation, bool useCaching, string? aGameID)
    {
        (planetName, gameID, sites, villages, retrogradeRotation) = (aPlanetName, aGameID, aSites, aVillages, aRetrogradeRotation);
        (BioLevel, BioSpread, WaterLevel, IceLevel) = (aBioLevel, aBioSpread, aWaterLevel, aIceLevel);
        (CloudLevel, CloudColorLevel, ScienceLevel, LavaLevel) = (aCloudLevel, aCloudColorLevel, aScienceLevel, aLavaLevel);
        CreateWorld(useCaching);
    }

    /// <summary>Another world on the same planet: its ground may have melted, its places are elsewhere.</summary>
    internal void ShowOtherWorld(QVGame world)
    {
        (gameID, sites, villages, retrogradeRotation) = (world.gameID, world.allSites(), world.allVillages(), world.retrogradeRotation);
        AddTextures();
        CityLightsRenderer.Refresh();
        highwayGameID = "";
    }

    /// <summary>Puts up the globe that the levels describe, in the middle of the stage.</summary>
    public void CreateWorld(bool useCaching)
    {
        CloudLevel = Math.Min(CloudLevel, DensestClouds);
        planetSphere = new Node(planetName);
        outerGlow = new Node("outerGlow", planetSphere) { Layer = "BlueMars", LocalScale = new(0.99f) };
        Resize(1);

        var surface = new Material(isAwakening ? "Planet.Awakening" : "Custom/PlanetShaderNew");
        surface.Set("_WaterColor", QVConstants.QVWorldMakerWaterColor);
        surface.Set("_ShallowsColor", QVConstants.QVWorldMakerShallowWaterColor);
        SetLamps(surface, ScienceLevel);
        var ball = planetSphere.Add<Sphere>();
        ball.Material = surface;
        surfaceMaterial = ball.Material!; // its own copy: only that one is seen

        var air = outerGlow.Add<Sphere>();
        air.Halo = PlanetShaders.AirHeight;
        air.Material = new Material("Brightwell/PlanetGlow");
        outerGlowMaterial = air.Material!;
        AddTextures();
        SetLevels(WaterLevel, BioLevel, BioSpread, IceLevel, LavaLevel, CloudLevel, CloudColorLevel);
        colliderRadius = 0.5f;
        if (useCaching) BecomeCached();
    }

    /// <summary>The globe shows the world in play as it is now.</summary>
    public void SetPlanetLevels()
    {
        var world = QVGame.Current;
        SetLamps(surfaceMaterial, world.scienceLevel());
        SetLevels(Visible(world.oceanTotalRatio()), Visible(world.biomassOpacity()), Visible(world.biomassSpread()), Visible(1 - world.iceLevel()),
            Visible(world.lavaRatio()), Math.Min(world.airPressureRatio(), DensestClouds), world.oxygenRatio());

        // Smaller steps would have the whole ground painted anew, and nobody would see a difference.
        static double Visible(double level) => Math.Round(level, 3);
    }

    /// <summary>The lights of places are as old as what their people know.</summary>
    static void SetLamps(Material surface, double science) => surface.Set("_CitiesColor", ColorAtPositionBetweenColors(cityColors, (float)science));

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

    /// <summary>The air reaches higher the more there is of it, until clouds hide all of it.</summary>
    internal static float GlowGrow(float clouds) => clouds < 1.5f ? 1 + 0.025f * clouds : Math.Max(0, 1 + (2 - clouds) * 3 * 0.025f);

    /// <summary>There is one such globe: that of another planet goes.</summary>
    void BecomeCached()
    {
        if (Shown is { } last && last.Exists() && last.planetName != planetName)
        {
            last.Node.Destroy();
            if (ShownPlanet.Exists()) ShownPlanet.Destroy();
        }
        isCached = true;
        highwayGameID = "";
        Shown = this;
        ShownPlanet = planetSphere;
        Node.SurvivesSceneChanges = planetSphere!.SurvivesSceneChanges = true;
    }

    protected override void OnCreate()
    {
        shouldUpdatePlanet = Scenes.Active == "GameViewController";
        flatPlanetEnabled = QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
    }

    protected override void OnEnable() => Scenes.Loaded += HideElsewhere;
    protected override void OnDisable() => Scenes.Loaded -= HideElsewhere;

    /// <summary>Only some screens show the world in play; they bring its globe back themselves.</summary>
    void HideElsewhere(string scene)
    {
        if (!isCached || !ShownPlanet.Exists() || scene is "GameViewController" or "VictoryViewController") return;
        ShownPlanet.Active = false;
        if (Shown is not { IsDestroyed: false } globe) return;
        globe.StopCoroutines(); // it stays where the next screen finds it
        globe.Node.Active = false;
    }

    protected override void OnFrame()
    {
        if (!planetSphere.Exists()) return;
        ShowFinerTextures();
        var way = retrogradeRotation ? 1 : -1;
        planetSphere.Rotate(new Vector3(0, way * RotationSpeed * Time.Step, 0));
        surfaceMaterial.SetOffset("_CloudMap", new Vector2((float)(way * Time.SinceStart / 250 % 1), 0));
        if (shouldAnimate) Animate();
        if (shouldUpdatePlanet && QVGame.Current.planetName != "") SetPlanetLevels();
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
