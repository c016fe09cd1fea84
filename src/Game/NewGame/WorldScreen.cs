using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base class of the screens that lead to a new game, and of a few others, such as the victory screen. Provides texts in a
/// common style, a large globe, and a way back.
/// </summary>
public abstract partial class WorldScreen : Component, IKeyboardNavigation
{
    protected const float Margin = 36;

    /// <summary>
    /// The position and the size of a globe on the right side of the screen, next to the texts. The x coordinate is measured
    /// from the center of the stage, so a globe on the left side is at <c>-GlobeX</c>.
    /// </summary>
    protected const float GlobeX = 0.78f, GlobeScale = 1.5f;

    /// <summary>The button that the Enter key taps.</summary>
    RKButton? mainButton;

    /// <summary>The area that contains all controls. It fades in when the screen opens.</summary>
    protected Node Area { get; private set; } = null!;

    protected float Width => Area.width();
    protected float Height => Area.height();

    public virtual bool CanReload => false;

    protected abstract void Build();
    protected abstract void GoBack();

    protected sealed override void OnStart()
    {
        Area = Scenes.Find("SafeArea")!;
        Build();
        StartCoroutine(UIKit.FadeIn(Area, 0.4f));
    }

    bool IKeyboardNavigation.Confirm()
    {
        mainButton?.Tap();
        return mainButton != null;
    }

    bool IKeyboardNavigation.GoBack()
    {
        GoBack();
        return true;
    }

    /// <summary>Adds a globe to the stage. The caller determines what it shows.</summary>
    protected static WorldSphere AddGlobe(float x, float y, float scale, Action<WorldSphere> populate)
    {
        var globe = new Node("WorldSphere").Add<WorldSphere>();
        populate(globe);
        globe.RotationSpeed = 2;
        globe.Resize(scale);
        globe.planetSphere!.LocalPosition = new Vector3(x, y, 0);
        return globe;
    }

    /// <summary>Shows the current world as it is now, on the globe that all screens share.</summary>
    protected static WorldSphere ShowCurrentWorld(float x, float y, float scale)
    {
        var globe = AppDelegate.currentGame.PrepareSharedGlobe();
        globe.Node.Active = true;
        globe.planetSphere!.Active = true;
        globe.StopCoroutines(); // the last screen may still be moving the globe
        globe.RotationSpeed = 2;
        globe.Resize(scale);
        globe.planetSphere.Position = new Vector3(x, y, 0);
        globe.SetPlanetLevels();
        return globe;
    }

    /// <summary>Adds a headline across the screen and, if the player can go back, an X in the corner.</summary>
    protected void AddHeadline(string title, bool canGoBack = true)
    {
        var headline = AddText(title.InCapitals(), new(50, 0, Width - 100, 50), 17, QVConstants.QVColorBlueGlow);
        headline.LetterSpacing = 32;
        headline.Alignment = Alignment.MiddleCenter;
        if (canGoBack)
            UIKit.AddCloseButton(Area, GoBack);
    }

    /// <summary>Adds a text that is shrunk if it doesn't fit.</summary>
    protected Label AddText(string text, Rect frame, float size, Color? color = null, string font = "Montserrat-Light",
        Node? parent = null)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, parent ?? Area);
        UIKit.setLabelFont(label, font);
        UIKit.setLabelSize(label, size);
        label.Text = text;
        label.Color = color ?? Color.White;
        label.Alignment = Alignment.UpperLeft;
        label.LetterSpacing = 2;
        label.IsHitTestVisible = false;
        return label;
    }

    /// <summary>Adds an arrow to the next or the previous world.</summary>
    protected void AddArrow(bool isNext, Action tapped)
    {
        const float ButtonSize = 44, RightMargin = 8, BottomMargin = 14;
        var nextLeft = Width - RightMargin - ButtonSize;
        var left = isNext ? nextLeft : nextLeft - ButtonSize;
        var button = UIKit.addButton(left, Height - BottomMargin - ButtonSize, ButtonSize, ButtonSize, Area);
        var label = button.Get<Label>()!;
        label.Text = isNext ? ">" : "<";
        UIKit.setLabelSize(label, 22);
        button.Get<RKButton>()!.Tapped += tapped;
    }

    /// <summary>Adds a button. The Enter key taps the last one.</summary>
    protected RKButton AddButton(string title, Rect frame, Action tapped)
    {
        mainButton = UIKit.AddTextButton(Area, frame, title, tapped, size: 14);
        return mainButton;
    }
}
