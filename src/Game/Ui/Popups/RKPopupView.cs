using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base class of all popups. A popup is a panel in front of a darkened screen. To open one, call an init method, which adds
/// the popup to a canvas. Then add the content and call a show method. The popup destroys itself after it has been dismissed.
/// </summary>
public partial class RKPopupView : Component, IKeyboardNavigation
{
    /// <summary>Always null, because every popup has its own dark background.</summary>
    public static RKPopupView? popupBlur;

    /// <summary>The dark background. It covers the whole screen, and receives the taps beside the panel.</summary>
    public Node? backgroundView;
    public Node? glowView;

    /// <summary>The panel that holds the content of the popup.</summary>
    public Node popupView = null!;

    /// <summary>
    /// The buttons for Enter and Escape. If they are null, Enter acts like a tap on the panel, and Escape like a tap beside it.
    /// </summary>
    public RKButton? mainButton, backButton;

    /// <summary>The local time at which the popup was shown.</summary>
    public DateTime shown;

    /// <summary>
    /// The delay before the popup can be dismissed, in seconds. Earlier taps were probably meant for something behind the popup.
    /// </summary>
    public float dismissDelay = 0.5f;

    /// <summary>
    /// Whether the popup has appeared by itself. If so, the delay before it can be dismissed is longer and starts again when the
    /// popup comes to the front.
    /// </summary>
    public bool isUnprompted;

    /// <summary>Whether the popup stays in front of later ones. Has no effect while <see cref="Foremost"/> exists.</summary>
    public bool shouldStayInFront;

    /// <summary>Whether the popup has been added to a canvas. Doesn't tell whether the screen behind it is blurred.</summary>
    public bool blur;
    public bool animated = true;

    /// <summary>The popup that stays in front of all others while it is open.</summary>
    public static Node? Foremost { get; set; }

    public static bool IsAnyOpen => Scenes.FindComponent<RKPopupView>() != null;

    /// <summary>
    /// Whether to blur the screen behind the popup. The game's configuration can disable blurring for all popups.
    /// </summary>
    protected virtual bool WantsBlur => true;

    /// <summary>Adds the popup to a canvas, still invisible.</summary>
    /// <param name="frame">The frame of the panel.</param>
    /// <param name="blur">Ignored.</param>
    public virtual void initWithFrame(Rect frame, bool blur, string canvas)
    {
        this.blur = true;

        // The height must not equal y, because UIKit.animateToPosition would then move the panel above the screen. The tutorial
        // moves its panels with that method.
        if (MathF.Round(frame.Y) == MathF.Round(frame.Height))
            frame = frame with { Height = frame.Height + 1 };

        Node.SetParent(UIKit.GetCanvas(canvas)!.Node, keepWorldPosition: false);
        Node.AddBox();
        UIKit.setToRect(GetScreenFrame(canvas), Node);
        addBackground(canvas, alpha: 0.6f);
        if (WantsBlur && VNRemoteResources.Instance.Graphics.Get<bool>("blur_enabled"))
            backgroundView!.Get<Image>()!.Material = Assets.Get<Engine.Material>("Blur_Material");
        AddGlow(frame);
        AddPanel(frame);
        UIKit.setOpacity(Node, 0);
    }

    /// <summary>
    /// Adds the popup in the center of the screen. If the size is larger than the screen, it is reduced to fit.
    /// </summary>
    public virtual void initWithSize(Vector2 size)
    {
        var screen = GetScreenFrame("Canvas").Size;
        size = Vector2.Min(size, screen - new Vector2(20, 10));
        var corner = (screen - size) * 0.5f;
        initWithFrame(new(corner.X, corner.Y, size.X, size.Y), blur: true, "Canvas");
    }

    public virtual void init() => initWithSize(new(375, 150));

    public void addBackground(string canvas, float alpha)
    {
        var image = Add<Image>("backgroundView", Node, GetScreenFrame(canvas));
        image.Color = Color.Black.WithAlpha(alpha);
        backgroundView = image.Node;
        backgroundView.Add<PopupShade>();
        setDismissable(true);
    }

    /// <summary>Adds a view with a component.</summary>
    protected static T Add<T>(string name, Node parent, Rect frame) where T : Component, new()
    {
        var view = Node.View(name, parent);
        UIKit.setToRect(frame, view);
        return view.Add<T>();
    }

    protected override void OnFrame()
    {
        var staysInFront = Foremost.Exists() ? Foremost == Node : shouldStayInFront;
        if (staysInFront)
            Node.MoveToFront();
        if (isUnprompted)
            UpdateButtons();
    }

    /// <summary>Adds the bright frame around the panel.</summary>
    void AddGlow(Rect panel)
    {
        var glow = Add<Image>("backGlow", Node, new(panel.X - 1, panel.Y - 1, panel.Width + 2, panel.Height + 2));
        glow.Sprite = Assets.Get<Sprite>("Frame");
        glow.Style = ImageStyle.Sliced;
        glow.Color = QVConstants.QVColorBlueGlow;
        glow.IsHitTestVisible = false; // a tap on the frame counts as one beside the panel
        glowView = glow.Node;
    }

    void AddPanel(Rect frame)
    {
        var panel = Add<Image>("popupView", Node, frame);
        panel.Sprite = Assets.Get<Sprite>("starfield");
        panel.Style = ImageStyle.Tiled;
        popupView = panel.Node;
    }

    static Rect GetScreenFrame(string canvas) => new(0, 0, QVConstants.ScreenWidth(canvas), QVConstants.ScreenHeight(canvas));
}
