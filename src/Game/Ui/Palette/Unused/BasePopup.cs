namespace Verdanova.Game;

/// <summary>A panel with a title in front of a darkened screen. A tap beside the panel dismisses the popup.</summary>
public class BasePopup : Component, ITapHandler, IKeyboardNavigation
{
    const float TitleHeight = 30;

    /// <summary>The dark background, which covers the whole screen.</summary>
    public Image background = null!;

    /// <summary>The panel with the content.</summary>
    public Image display = null!;
    public Image titleBar = null!;
    public Label titleText = null!;
    public Label? summary;
    public InputField? inputField;

    /// <summary>Whether a tap on the panel also dismisses the popup.</summary>
    public bool tapToDismiss;

    /// <summary>The local time at which the popup was created.</summary>
    public DateTime shown;

    /// <summary>The time during which taps don't dismiss the popup, in seconds.</summary>
    public float durationBeforeDismisal;

    /// <summary>The button that the Enter key taps.</summary>
    protected virtual Button MainButton => background.Node.Get<Button>()!;

    public virtual void Init(float x, float y, float width, float height)
    {
        AddBackground();
        shown = Time.Now;
        Keyboard.Focus = null; // views behind the popup no longer receive keys

        var theme = Palette.instance;
        display = AddImage("Display", Node, new(x, y, width, height), theme.backgroundColor);
        titleBar = AddImage("TitleBar", display.Node, new(0, height - TitleHeight, width, TitleHeight), theme.headerBarColor);
        titleBar.Sprite = theme.headerbarSprite;
        titleText = Palette.AddText(0, 0, width, TitleHeight, titleBar.Node, "Title");
        titleText.Node.Name = "TitleText";
        titleText.Bold = true;
        titleText.SetToBestFit(false, 23);
        display.Node.AddOutline();
    }

    void AddBackground()
    {
        var screenSize = Palette.GetCanvas().Node.Box.Size;
        var screen = new Rect(0, 0, screenSize.X, screenSize.Y);
        Palette.SetToRect(screen, Node);
        background = AddImage("Background", Node, screen, Color.Black.WithAlpha(0.5f));
        background.Node.Add<PopupShade>();
        var dismissButton = background.Node.Add<Button>();
        dismissButton.Transition = Transition.None;
        dismissButton.Tapped += () => dismissPopup(animated: true, ignoreTimer: false);
    }

    public virtual void SetTitleBarColor(Color color) => titleBar.Color = color;

    protected bool MayDismiss => Math.Abs(shown.TimeIntervalSinceNow()) > durationBeforeDismisal;

    /// <param name="ignoreTimer">Whether to dismiss the popup no matter how briefly it has been open.</param>
    public virtual void dismissPopup(bool animated, bool ignoreTimer)
    {
        if (!Node.Exists()) return;
        if (!ignoreTimer && !MayDismiss) return;

        if (animated)
            Palette.FadeOut(Node, 0.1f, shouldDestroy: true);
        else
            Node.Destroy();
    }

    public void Tapped(PointerEvent e)
    {
        if (tapToDismiss)
            dismissPopup(animated: true, ignoreTimer: false);
    }

    bool IKeyboardNavigation.Confirm()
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
        if (Palette.instance.topMostPopup == this)
            Node.MoveToFront();
    }

    static Image AddImage(string name, Node parent, Rect frame, Color color)
    {
        var image = Palette.AddImage(frame.X, frame.Y, frame.Width, frame.Height, parent, null);
        image.Node.Name = name;
        image.Color = color;
        return image;
    }
}
