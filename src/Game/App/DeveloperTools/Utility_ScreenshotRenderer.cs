using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Shows the globe of any predefined world, with sliders for its appearance. The space key saves a picture of it with
/// a transparent background.
/// </summary>
public sealed class Utility_ScreenshotRenderer : Component
{
    /// <summary>
    /// The height of the screen, of a row, and of the margins, in units. The width depends on the shape of the screen.
    /// </summary>
    const float Height = 1600, Row = 35, Margin = 10;

    public Canvas mainCanvas = null!;
    public Light mainLight = null!;
    public WorldSphere? worldSphere;

    public Slider pressureSlider = null!, oxygenSlider = null!, waterSlider = null!;
    public Slider bioDepthSlider = null!, bioSpreadSlider = null!, iceSlider = null!, rotationSlider = null!;
    public Slider lightSliderX = null!, lightSliderY = null!, brightnessSlider = null!, ambientLightSlider = null!;
    public Slider atmosphereGlowSlider = null!;

    public QVToggleButton flatPlanets = null!;

    /// <summary>The folder in which the pictures are saved.</summary>
    public string folder = Environment.GetFolderPath(Environment.SpecialFolder.DesktopDirectory,
        Environment.SpecialFolderOption.DoNotVerify);

    protected override void OnStart()
    {
        mainCanvas = UIKit.GetCanvas()!;
        mainCanvas.Resolution = Height * Screen.Width / Screen.Height;
        new Node("Main Camera").Add<Camera>().Size = 1;
        mainLight = new Node("Main light").Add<Light>();
        AddWorlds();
        AddDials();
        ResetPlanet("Mars");
    }

    void AddWorlds()
    {
        var top = Margin;
        foreach (var world in StartingWorlds.All)
        {
            var button = UIKit.addButton(mainCanvas.Node.Box.Width - 270, top, 250, Row, mainCanvas.Node);
            button.Name = $"Button: {world.Name}";

            var label = button.Get<Label>()!;
            label.Text = world.Name;
            label.Alignment = Alignment.MiddleRight;
            UIKit.setLabelFont(label, "Montserrat-Regular");

            button.Get<RKButton>()!.Tapped += () => ResetPlanet(world.Name);
            top += Row;
        }
    }

    void AddDials()
    {
        var top = Margin;
        pressureSlider = Add("Pressure", 0, 2, 0);
        oxygenSlider = Add("Oxygen", 0, 1, 0);
        waterSlider = Add("Water", 0, 1, 0);
        bioDepthSlider = Add("Biomass: depth", 0, 1, 0);
        bioSpreadSlider = Add("Biomass: spread", 0, 1, 1);
        iceSlider = Add("Ice", 0, 1, 0);
        rotationSlider = Add("Rotation", 0, 360, 180);
        lightSliderX = Add("Light: height", -90, 90, 12);
        lightSliderY = Add("Light: side", -180, 180, 50);
        brightnessSlider = Add("Light: brightness", 0, 2, 1);
        ambientLightSlider = Add("Light: all around", 0, 1, 0);
        atmosphereGlowSlider = Add("Air: glow", 0, 1, 0);

        flatPlanets = UIKit.AddTextToggle(mainCanvas.Node, new(Margin, top, 250, 2 * Row), "Flat");
        UIKit.setLabelSize(flatPlanets.textLabel, 30);
        flatPlanets.Tapped += toggleFlatPlanets;

        Slider Add(string title, float minimum, float maximum, float value)
        {
            UIKit.AddText(mainCanvas.Node, new(Margin, top, 500, Row), title, 30).Alignment = Alignment.MiddleLeft;

            var view = Assets.Instantiate("SolettaSliderPrefab", mainCanvas.Node);
            UIKit.setToRect(new(Margin, top + Row, 500, Row), view);
            var slider = view.GetInChildren<Slider>()!;
            slider.Min = minimum;
            slider.Max = maximum;
            slider.Value = value;

            top += 2.5f * Row;
            return slider;
        }
    }

    public void ResetPlanet(string planetName)
    {
        if (worldSphere.Exists())
        {
            worldSphere.planetSphere?.DestroyNow();
            worldSphere.Node.DestroyNow();
        }
        worldSphere = new Node(nameof(WorldSphere)).Add<WorldSphere>();
        worldSphere.PopulateWithPercentOfIdeal(planetName, 0);
        worldSphere.Move(0, 0, 0);
        worldSphere.RotationSpeed = 0;
        worldSphere.Resize(1.5f);
    }

    public void toggleFlatPlanets()
    {
        Log.Info(flatPlanets.isToggled ? "Flat" : "Round");
        worldSphere?.setFlatPlanet(flatPlanets.isToggled);
    }

    protected override void OnFrame()
    {
        if (Input.WasPressed(Key.Space))
            StartCoroutine(Capture());
        if (!worldSphere.Exists() || !worldSphere.planetSphere.Exists()) return;

        worldSphere.SetLevels(waterSlider.Value, bioDepthSlider.Value, bioSpreadSlider.Value, 1 - iceSlider.Value, 0,
            pressureSlider.Value, oxygenSlider.Value);
        worldSphere.outerGlowMaterial.Set("_GlowGrow", 1 + 0.05f * atmosphereGlowSlider.Value);
        worldSphere.surfaceMaterial.Set("_Ambient", ambientLightSlider.Value);
        worldSphere.planetSphere.WorldAngles = new(0, 360 - rotationSlider.Value, 0);
        mainLight.Node.WorldAngles = new(lightSliderX.Value, lightSliderY.Value, 0);
        mainLight.Strength = brightnessSlider.Value;
    }

    IEnumerator Capture()
    {
        yield return Wait.EndOfFrame;
        var now = Time.Now;
        var date = $"{now.Year}-{now.Month}-{now.Day}";
        var time = $"{now.Hour}.{now.Minute}.{now.Second}";
        zzTransparencyCapture.captureScreenshot(Path.Combine(folder, $"VerdanovaPlanetRender_{date} at {time}.png"));
    }
}
