namespace Verdanova.Game;

/// <summary>A panel with a title over a darkened screen. A tap beside it dismisses it.</summary>
public class BasePopup : Component, ITapHandler, IKeyboardNavigation
{
    const float TitleHeight = 30;

    /// <summary>The darkness.</summary>
    public Image background = null!;

    /// <summary>The panel.</summary>
    public Image display = null!;
    public Image titleBar = null!;
    public Label titleText = null!;
    public Label? summary;
    public InputField? inputField;

    /// <summary>A tap on the panel dismisses the popup, too.</summary>
    public bool tapToDismiss;

    /// <summary>In local time.</summary>
    public DateTime shown;

    /// <summary>For so many seconds taps don't dismiss it.</summary>
    public float durationBeforeDismisal;

    /// <summary>What Enter taps.</summary>
    protected virtual Button MainButton => background.Node.Get<Button>()!;

    public virtual void Init(float x, float y, float width, float height)
    {
        var (theme, screen) = (Palette.instance, Palette.GetCanvas().Node.Box.Size);
        Palette.SetToRect(new(0, 0, screen.X, screen.Y), Node);
        background = AddImage("Background", Node, new(0, 0, screen.X, screen.Y), Color.Black.WithAlpha(0.5f));
        background.Node.Add<PopupShade>();
        var beside = background.Node.Add<Button>();
        beside.Transition = Transition.None;
        beside.Tapped += () => dismissPopup(true, false);
        shown = Time.Now;
        Keyboard.Focus = null; // whatever the popup covers gets no more keys
        display = AddImage("Display", Node, new(x, y, width, height), theme.backgroundColor);
        titleBar = AddImage("TitleBar", display.Node, new(0, height - TitleHeight, width, TitleHeight), theme.headerBarColor);
        titleBar.Sprite = theme.headerbarSprite;
        titleText = Palette.AddText(0, 0, width, TitleHeight, titleBar.Node, "Title");
        (titleText.Node.Name, titleText.Bold) = ("TitleText", true);
        titleText.SetToBestFit(false, 23);
        display.Node.AddOutline();
    }

    public virtual void SetTitleBarColor(Color color) => titleBar.Color = color;

    protected bool MayDismiss => Math.Abs(shown.TimeIntervalSinceNow()) > durationBeforeDismisal;

    /// <param name="ignoreTimer">However short it has been there.</param>
    public virtual void dismissPopup(bool animated, bool ignoreTimer)
    {
        if (!Node.Exists() || !ignoreTimer && !MayDismiss) return;
        if (animated) Palette.FadeOut(Node, 0.1f, shouldDestroy: true);
        else Node.Destroy();
    }

    public void Tapped(PointerEvent e)
    {
        if (tapToDismiss) dismissPopup(true, false);
    }

    bool IKeyboardNavigation.GoOn()
    {
        MainButton.Tap();
        return true;
    }

    bool IKeyboardNavigation.GoBack()
    {
        background.Node.Get<Button>()!.Tap();
        return true;
    }

    protected override void OnFrame()
    {
        if (Palette.instance.topMostPopup == this) Node.MoveToFront();
    }

    static Image AddImage(string name, Node parent, Rect frame, Color color)
    {
        var image = Palette.AddImage(frame.X, frame.Y, frame.Width, frame.Height, parent, null);
        (image.Node.Name, image.Color) = (name, color);
        return image;
    }
}
