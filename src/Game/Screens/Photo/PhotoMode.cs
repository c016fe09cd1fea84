using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// Photo mode: the controls for taking a picture of the world. Sliders rotate the world, the light, and the sun, planet, or moon
/// in the sky. Toggles hide the stars, or the texts on the picture.
/// </summary>
public sealed partial class PhotoMode : Component
{
    const float Margin = 10, RowHeight = 24, ButtonSize = 44;

    public QVGame currentGame = null!;
    public Node planet = null!, parent = null!, lightSource = null!;
    public StageSprite? background;

    /// <summary>Whether the picture includes texts about the world.</summary>
    public bool showOverlay = true;

    // The original rotations. The numbers are in degrees.
    float planetInitY, LightsInitY;
    Quaternion parentInit;

    /// <summary>The width of the space for each slider. The close button is to their right.</summary>
    float SliderSpace => (Node.width() - ButtonSize) / 3;

    public void Init(Node planet, Node parent, Node lightSource, StageSprite? background)
    {
        this.planet = planet;
        this.parent = parent;
        this.lightSource = lightSource;
        this.background = background;
        currentGame = AppDelegate.currentGame;
        planetInitY = planet.WorldAngles.Y;
        LightsInitY = lightSource.WorldAngles.Y;
        parentInit = parent.LocalRotation;
        RotatePlanet(0.5f); // removes any tilt that the player has given the world

        DarkenSliders();
        AddSliders();
        AddToggle(0, "Star Background", ToggleBackGround);
        AddToggle(1, "Info Overlay", ToggleOverlay);
        AddShareButton();
    }

    /// <summary>Darkens the area behind the sliders, so that their names are readable in front of any world.</summary>
    void DarkenSliders()
    {
        const int Height = 100;
        var shade = UIKit.addImage(0, 0, Node.width(), Height, Node);
        shade.KeepsAspect = false;
        shade.IsHitTestVisible = false;
        shade.Sprite = CreateShade(1, Height, start: default, end: new(0, Height), startOpacity: 190, middle: 0.5f);
    }

    /// <summary>Creates a black gradient that fades out from the start to the end.</summary>
    /// <param name="startOpacity">From 0 to 255.</param>
    /// <param name="middle">Where the gradient is half transparent, from 0 (at the start) to 1 (at the end).</param>
    static Sprite CreateShade(int width, int height, SKPoint start, SKPoint end, byte startOpacity, float middle)
    {
        SKColor[] colors = [SKColors.Black.WithAlpha(startOpacity), SKColors.Black.WithAlpha(130), default];
        float[] positions = [0, middle, 1];
        return new(Texture.Draw(width, height, canvas =>
        {
            using var gradient = SKShader.CreateLinearGradient(start, end, colors, positions, SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = gradient };
            canvas.DrawPaint(paint);
        }));
    }

    void AddSliders()
    {
        AddSlider(0, currentGame.localizedPlanetName(), "rotationSlider", RotatePlanet);
        var skyBody = AddSlider(1, QVLocalization.stringForKey(ParentPlanetName()), "parentSlider", RotateParentPalnet);
        var light = AddSlider(2, QVLocalization.stringForKey("Light"), "lightSlider", RotateLight);

        var isSkyBodySun = parent.GetInChildren<Flare>() != null;
        if (isSkyBodySun)
        {
            // The light comes from this sun, so both have to move together. Their sliders have opposite directions.
            skyBody.Changed += value => light.Value = 1 - value;
            light.Changed += value => skyBody.Value = 1 - value;
        }
    }

    /// <summary>Adds a slider with its title above it. At first, the slider is in the middle.</summary>
    Slider AddSlider(int index, string title, string name, Action<float> changed)
    {
        var left = index * SliderSpace + Margin;
        var width = SliderSpace - 2 * Margin;
        UIKit.AddText(Node, new(left, Margin, width, RowHeight), title, 14);

        var view = Assets.Instantiate("SolettaSliderPrefab", Node);
        UIKit.setToRect(new(left, Margin + RowHeight, width, RowHeight), view);
        var slider = view.GetInChildren<Slider>()!;
        slider.Node.Name = name;
        slider.Value = 0.5f;
        slider.Changed += changed;
        return slider;
    }

    /// <summary>Adds a toggle at the right edge, below the sliders. The toggle is initially on.</summary>
    void AddToggle(int index, string title, Action<bool> changed)
    {
        const float Width = 120, Height = 20, Gap = Margin / 2;
        var left = Node.width() - Width - Margin;
        var top = 2 * Margin + 2 * RowHeight + index * (Height + Gap);
        var toggle = UIKit.AddTextToggle(Node, new(left, top, Width, Height), QVLocalization.stringForKey(title));
        toggle.setIsToggled(true);
        toggle.Tapped += () => changed(toggle.isToggled);
    }

    /// <summary>Adds the button that takes a picture, in the lower-right corner.</summary>
    void AddShareButton()
    {
        const float BottomMargin = 2;
        var left = Node.width() - ButtonSize;
        var top = Node.height() - ButtonSize - BottomMargin;
        var button = UIKit.addIconButton(left, top, ButtonSize, ButtonSize, Node);
        button.Name = "shareButton";
        button.Get<Image>()!.Sprite = Assets.Get<Sprite>("Button_Share");
        button.Get<RKButton>()!.Tapped += TakeScreenShot;
    }

    /// <summary>Returns the name of the sun, planet, or moon in the world's sky.</summary>
    public string ParentPlanetName() => GameViewController.GetSkyBodyName(currentGame.planetName);

    // Each slider covers a full turn, with the original rotation in the middle.

    public void RotatePlanet(float percent) => planet.WorldAngles = new(0, planetInitY + (percent + 0.5f) * -360, 0);

    public void RotateLight(float percent) => lightSource.WorldAngles = new(0, LightsInitY + (percent + 0.5f) * -360, 0);

    public void RotateParentPalnet(float percent)
    {
        parent.LocalRotation = parentInit;
        parent.Rotate(new Vector3(0, (0.5f - percent) * -360, 0));
    }

    public void ToggleBackGround(bool show)
    {
        if (background.Exists())
            background.Enabled = show;
    }

    public void ToggleOverlay(bool show) => showOverlay = show;
}
