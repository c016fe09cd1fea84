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

    /// <summary>The popup that stays in front of all others while it is open.</summary>
    public static Node? Foremost { get; set; }

    public static bool IsAnyOpen => Scenes.FindComponent<RKPopupView>() != null;

    /// <summary>The dark background, which covers the whole screen. It receives taps beside the panel.</summary>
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
    public bool blur;
    public bool animated = true;

    const float NewsDelay = 1;

    bool isLeaving;
    CanvasGroup? buttons;

    /// <summary>
    /// Whether to blur the screen behind the popup. The game's configuration can disable blurring for all popups.
    /// </summary>
    protected virtual bool WantsBlur => true;

    /// <summary>Whether the popup has been dismissed and is fading out.</summary>
    public bool IsClosing => isLeaving;

    protected bool MayDismiss => !isLeaving && Math.Abs(shown.TimeIntervalSinceNow()) > (isUnprompted ? NewsDelay : dismissDelay);

    public virtual void initWithFrame(Rect frame, bool blur, string canvas)
    {
        this.blur = true;
        if (MathF.Round(frame.Y) == MathF.Round(frame.Height)) frame = frame with { Height = frame.Height + 1 };
        Node.SetParent(UIKit.GetCanvas(canvas)!.Node, keepPlace: false);
        Node.AddBox();
        UIKit.setToRect(All(canvas), Node);
        addBackground(canvas, 0.6f);
        if (WantsBlur && NXUtils.GetValue(VNRemoteResources.Instance.Graphics, "blur_enabled", true))
            backgroundView!.Get<Image>()!.Material = Assets.Get<Engine.Material>("Blur_Material");
        var glow = Add<Image>("backGlow", Node, new(frame.X - 1, frame.Y - 1, frame.Width + 2, frame.Height + 2));
        (glow.Sprite, glow.Style, glow.Color) = (Assets.Get<Sprite>("Frame"), ImageStyle.Sliced, QVConstants.QVColorBlueGlow);
        glow.IsHitTestVisible = false; // a tap on the frame counts as a tap beside the panel
        glowView = glow.Node;
        var panel = Add<Image>("popupView", Node, frame);
        (panel.Sprite, panel.Style) = (Assets.Get<Sprite>("starfield"), ImageStyle.Tiled);
        popupView = panel.Node;
        UIKit.setOpacity(Node, 0);
    }

    /// <summary>
    /// Adds the popup in the center of the screen. If the size is larger than the screen, it is reduced to fit.
    /// </summary>
    public virtual void initWithSize(Vector2 size)
    {
        var screen = All("Canvas").Size;
        size = Vector2.Min(size, screen - new Vector2(20, 10));
        var corner = (screen - size) * 0.5f;
        initWithFrame(new(corner.X, corner.Y, size.X, size.Y), true, "Canvas");
    }

    public virtual void init() => initWithSize(new(375, 150));

    public void addBackground(string canvas, float alpha)
    {
        var image = Add<Image>("backgroundView", Node, All(canvas));
        image.Color = Color.Black.WithAlpha(alpha);
        backgroundView = image.Node;
        backgroundView.Add<PopupShade>();
        setDismissable(true);
    }

    protected static T Add<T>(string name, Node parent, Rect frame) where T : Component, new()
    {
        var view = Node.View(name, parent);
        UIKit.setToRect(frame, view);
        return view.Add<T>();
    }

    static Rect All(string canvas) => new(0, 0, QVConstants.ScreenWidth(canvas), QVConstants.ScreenHeight(canvas));

    protected override void OnFrame()
    {
        if (Foremost.Exists() ? Foremost == Node : shouldStayInFront) Node.MoveToFront();
        // The buttons are disabled until the popup can be dismissed, so that the player can see when they work.
        if (isUnprompted) (buttons ??= popupView.GetOrAdd<CanvasGroup>()).Interactable = isLeaving || MayDismiss;
    }
}
