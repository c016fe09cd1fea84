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

    /// <summary>Adds a column of buttons at the right edge, with one for each world.</summary>
    void AddWorlds()
    {
        const float Width = 250, RightMargin = 20;
        var left = mainCanvas.Node.Box.Width - (Width + RightMargin);
        foreach (var (index, world) in StartingWorlds.All.Index())
        {
            var button = UIKit.addButton(left, Margin + index * Row, Width, Row, mainCanvas.Node);
            button.Name = $"Button: {world.Name}";

            var label = button.Get<Label>()!;
            label.Text = world.Name;
            label.Alignment = Alignment.MiddleRight;
            UIKit.setLabelFont(label, "Montserrat-Regular");

            button.Get<RKButton>()!.Tapped += () => ResetPlanet(world.Name);
        }
    }

    /// <summary>Adds a column of sliders at the left edge, and the switch for flat planets below it.</summary>
    void AddDials()
    {
        const float DialHeight = 2.5f * Row;
        const int DialCount = 12;
        pressureSlider = AddDial(0, "Pressure", min: 0, max: 2, value: 0);
        oxygenSlider = AddDial(1, "Oxygen", min: 0, max: 1, value: 0);
        waterSlider = AddDial(2, "Water", min: 0, max: 1, value: 0);
        bioDepthSlider = AddDial(3, "Biomass: depth", min: 0, max: 1, value: 0);
        bioSpreadSlider = AddDial(4, "Biomass: spread", min: 0, max: 1, value: 1);
        iceSlider = AddDial(5, "Ice", min: 0, max: 1, value: 0);
        rotationSlider = AddDial(6, "Rotation", min: 0, max: 360, value: 180);
        lightSliderX = AddDial(7, "Light: height", min: -90, max: 90, value: 12);
        lightSliderY = AddDial(8, "Light: side", min: -180, max: 180, value: 50);
        brightnessSlider = AddDial(9, "Light: brightness", min: 0, max: 2, value: 1);
        ambientLightSlider = AddDial(10, "Light: all around", min: 0, max: 1, value: 0);
        atmosphereGlowSlider = AddDial(11, "Air: glow", min: 0, max: 1, value: 0);

        flatPlanets = UIKit.AddTextToggle(mainCanvas.Node, new(Margin, Margin + DialCount * DialHeight, 250, 2 * Row), "Flat");
        UIKit.setLabelSize(flatPlanets.textLabel, 30);
        flatPlanets.Tapped += toggleFlatPlanets;

        Slider AddDial(int index, string title, float min, float max, float value)
        {
            const float Width = 500;
            var top = Margin + index * DialHeight;
            UIKit.AddText(mainCanvas.Node, new(Margin, top, Width, Row), title, 30).Alignment = Alignment.MiddleLeft;

            var view = Assets.Instantiate("SolettaSliderPrefab", mainCanvas.Node);
            UIKit.setToRect(new(Margin, top + Row, Width, Row), view);
            var slider = view.GetInChildren<Slider>()!;
            slider.Min = min;
            slider.Max = max;
            slider.Value = value;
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
