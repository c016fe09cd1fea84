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

        var width = Node.width();
        var height = Node.height();
        var column = (width - ButtonSize) / 3; // leaves room for the close button
        DarkenSliders(width);

        AddDial(0, currentGame.localizedPlanetName(), "rotationSlider", RotatePlanet);
        var skyBody = AddDial(1, QVLocalization.stringForKey(ParentPlanetName()), "parentSlider", RotateParentPalnet);
        var light = AddDial(2, QVLocalization.stringForKey("Light"), "lightSlider", RotateLight);

        if (parent.GetInChildren<Flare>() != null)
        {
            // The light comes from this sun, so both have to move together. Their sliders have opposite directions.
            skyBody.Changed += value => light.Value = 1 - value;
            light.Changed += value => skyBody.Value = 1 - value;
        }

        AddToggle(0, "Star Background", ToggleBackGround);
        AddToggle(1, "Info Overlay", ToggleOverlay);

        var shareButton = UIKit.addIconButton(width - ButtonSize, height - ButtonSize - 2, ButtonSize, ButtonSize, Node);
        shareButton.Name = "shareButton";
        shareButton.Get<Image>()!.Sprite = Assets.Get<Sprite>("Button_Share");
        shareButton.Get<RKButton>()!.Tapped += TakeScreenShot;

        Slider AddDial(int index, string title, string name, Action<float> turned)
        {
            var x = index * column + Margin;
            UIKit.AddText(Node, new(x, Margin, column - 2 * Margin, RowHeight), title, 14);
            var slider = AddSlider(x, Margin + RowHeight, column - 2 * Margin, RowHeight, Node);
            slider.Node.Name = name;
            slider.Changed += turned;
            return slider;
        }

        void AddToggle(int index, string title, Action<bool> changed)
        {
            const float Width = 120, Height = 20;
            var top = 2 * Margin + 2 * RowHeight + index * (Height + Margin / 2);
            var toggle = UIKit.AddTextToggle(Node, new(width - Width - Margin, top, Width, Height),
                QVLocalization.stringForKey(title));
            toggle.setIsToggled(true);
            toggle.Tapped += () => changed(toggle.isToggled);
        }
    }

    /// <summary>Darkens the area behind the sliders, so that their names are readable in front of any world.</summary>
    void DarkenSliders(float width)
    {
        const int Height = 100;
        var shade = UIKit.addImage(0, 0, width, Height, Node);
        shade.KeepsAspect = false;
        shade.IsHitTestVisible = false;
        shade.Sprite = new(Texture.Draw(1, Height, static canvas =>
        {
            using var gradient = SKShader.CreateLinearGradient(default, new(0, Height),
                [SKColors.Black.WithAlpha(190), SKColors.Black.WithAlpha(130), default], [0, 0.5f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = gradient };
            canvas.DrawPaint(paint);
        }));
    }

    /// <summary>Returns the name of the sun, planet, or moon in the world's sky.</summary>
    public string ParentPlanetName() => GameViewController.GetSkyBodyName(currentGame.planetName);

    static Slider AddSlider(float x, float y, float width, float height, Node parent)
    {
        var view = Assets.Instantiate("SolettaSliderPrefab", parent);
        UIKit.setToRect(new(x, y, width, height), view);
        var slider = view.GetInChildren<Slider>()!;
        slider.Value = 0.5f;
        return slider;
    }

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
