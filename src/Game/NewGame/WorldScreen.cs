using System.Numerics;

namespace Verdanova.Game;

/// <summary>What the screens on the way to a world share: texts of one look beside a large globe, and a way back.</summary>
public abstract partial class WorldScreen : Component, IKeyboardNavigation
{
    protected const float Margin = 36;

    /// <summary>What the screen is for: the last button that it has got.</summary>
    RKButton? mainButton;

    /// <summary>Fades in with everything that is on it.</summary>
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

    bool IKeyboardNavigation.GoOn()
    {
        mainButton?.Tap();
        return mainButton != null;
    }

    bool IKeyboardNavigation.GoBack()
    {
        GoBack();
        return true;
    }

    /// <summary>Puts a globe onto the stage, furnished by the caller.</summary>
    protected static WorldSphere AddGlobe(float x, float y, float scale, Action<WorldSphere> populate)
    {
        var globe = new Node("WorldSphere").Add<WorldSphere>();
        populate(globe);
        globe.RotationSpeed = 2;
        globe.Resize(scale);
        globe.planetSphere!.LocalPosition = new Vector3(x, y, 0);
        return globe;
    }

    /// <summary>Borrows the application's globe, which shows the world in play as it is now.</summary>
    protected static WorldSphere ShowWorldInPlay(float x, float y, float scale)
    {
        var globe = AppDelegate.currentGame.planetNodeInScene();
        globe.Node.Active = globe.planetSphere!.Active = true;
        globe.StopCoroutines(); // the last screen may have sent it elsewhere
        globe.RotationSpeed = 2;
        globe.Resize(scale);
        globe.planetSphere.Position = new Vector3(x, y, 0);
        globe.SetPlanetLevels();
        return globe;
    }

    /// <summary>Over the whole width, with an X at its end unless there is no way back.</summary>
    protected void AddHeadline(string title, bool hasWayBack = true)
    {
        var headline = AddText(title.InCapitals(), new(50, 0, Width - 100, 50), 17, QVConstants.QVColorBlueGlow);
        (headline.LetterSpacing, headline.Alignment) = (32, Alignment.MiddleCenter);
        if (hasWayBack) UIKit.AddCloseButton(Area, GoBack);
    }

    /// <summary>A text that gets smaller where it doesn't fit.</summary>
    protected Label AddText(string text, Rect frame, float size, Color? color = null, string font = "Montserrat-Light", Node? parent = null)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, parent ?? Area);
        UIKit.setLabelFont(label, font);
        UIKit.setLabelSize(label, size);
        (label.Text, label.Color, label.Alignment, label.LetterSpacing) = (text, color ?? Color.White, Alignment.UpperLeft, 2);
        label.IsHitTestVisible = false;
        return label;
    }

    /// <summary>To the world before this one, or behind it.</summary>
    protected void AddArrow(bool isNext, Action tapped)
    {
        var button = UIKit.addButton(Width - (isNext ? 52 : 96), Height - 58, 44, 44, Area);
        var label = button.Get<Label>()!;
        label.Text = isNext ? ">" : "<";
        UIKit.setLabelSize(label, 22);
        button.Get<RKButton>()!.Tapped += tapped;
    }

    protected RKButton AddButton(string title, Rect frame, Action tapped) =>
        mainButton = UIKit.AddTextButton(Area, frame, title, tapped, size: 14);
}
