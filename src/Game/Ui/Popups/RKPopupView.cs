using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base class of all popups: a panel over a darkened screen. To use one, call an init method, which puts it on a canvas, add
/// the content, and call a show method. The popup destroys itself after it has been dismissed.
/// </summary>
public partial class RKPopupView : Component, IKeyboardNavigation
{
    /// <summary>Always null, as every popup has its own dark background.</summary>
    public static RKPopupView? popupBlur;

    /// <summary>The popup that stays in front of all others while it is open.</summary>
    public static Node? Foremost { get; set; }

    public static bool IsAnyOpen => Scenes.FindComponent<RKPopupView>() != null;

    /// <summary>The dark background. It covers the whole screen, and takes the taps beside the panel.</summary>
    public Node? backgroundView;
    public Node? glowView;

    /// <summary>The panel with all of the popup's content.</summary>
    public Node popupView = null!;

    /// <summary>
    /// The buttons that Enter and Escape tap. Without them, Enter acts like a tap on the panel, and Escape like one beside it.
    /// </summary>
    public RKButton? mainButton, backButton;

    /// <summary>The local time at which the popup was shown.</summary>
    public DateTime shown;

    /// <summary>The time before the popup can be dismissed, in seconds. Earlier taps were meant for what it covers.</summary>
    public float dismissDelay = 0.5f;

    /// <summary>
    /// Whether the popup has come up by itself. The time before it can be dismissed is then longer, and starts when it is in
    /// front.
    /// </summary>
    public bool isUnprompted;

    /// <summary>Whether the popup stays in front of later ones. Only <see cref="Foremost"/> comes before it.</summary>
    public bool shouldStayInFront;
    public bool blur;
    public bool animated = true;

    const float NewsDelay = 1;

    bool isLeaving;
    CanvasGroup? buttons;

    /// <summary>Whether to blur what is behind the popup. The settings can disable this for all popups.</summary>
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
        glow.IsHitTestVisible = false; // a tap on the frame counts as one beside the panel
        glowView = glow.Node;
        var panel = Add<Image>("popupView", Node, frame);
        (panel.Sprite, panel.Style) = (Assets.Get<Sprite>("starfield"), ImageStyle.Tiled);
        popupView = panel.Node;
        UIKit.setOpacity(Node, 0);
    }

    /// <summary>Puts the popup in the middle of the screen, and makes it no larger than the screen.</summary>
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
        // The buttons are disabled, and look like it, until the popup can be dismissed.
        if (isUnprompted) (buttons ??= popupView.GetOrAdd<CanvasGroup>()).Interactable = isLeaving || MayDismiss;
    }
}
