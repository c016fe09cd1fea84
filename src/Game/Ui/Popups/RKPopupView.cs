using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base of all popups: a panel over a darkened screen. Its object is put on a canvas by one of the initialisers, filled by
/// the caller and shown; it goes away by itself when it is dismissed.
/// </summary>
public partial class RKPopupView : Component, IAnswersKeys
{
    /// <summary>Always none: the darkness behind a popup belongs to it.</summary>
    public static RKPopupView? popupBlur;

    /// <summary>Nothing comes before it while it is open.</summary>
    public static Node? Foremost { get; set; }

    public static bool IsAnyOpen => Scenes.First<RKPopupView>() != null;

    /// <summary>Over the whole screen; it catches the taps beside the panel.</summary>
    public Node? backgroundView;
    public Node? glowView;

    /// <summary>The panel. Everything that the popup shows is on it.</summary>
    public Node popupView = null!;

    /// <summary>What Enter and Escape tap. Without them it's the panel itself and what is beside it, if that closes the popup.</summary>
    public RKButton? mainButton, backButton;

    /// <summary>In local time.</summary>
    public DateTime shown;

    /// <summary>For so many seconds nothing dismisses the popup: the tap was meant for what it covers.</summary>
    public float dismissDelay = 0.5f;

    /// <summary>Nobody has asked for it: it takes longer until a tap is meant for it, and that counts from when it is in front.</summary>
    public bool isNews;

    /// <summary>Above whatever comes later, but below the consent to the terms.</summary>
    public bool shouldStayInFront;
    public bool blur;
    public bool animated = true;

    const float NewsDelay = 1;

    bool isLeaving;
    CanvasGroup? buttons;

    /// <summary>What lies behind is blurred, if the player's machine does that.</summary>
    protected virtual bool WantsBlur => true;

    /// <summary>It has been dismissed, and fades away.</summary>
    public bool IsLeaving => isLeaving;

    protected bool MayDismiss => !isLeaving && Math.Abs(shown.TimeIntervalSinceNow()) > (isNews ? NewsDelay : dismissDelay);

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
        glow.TakesTouches = false; // a tap on the edge is one beside the panel
        glowView = glow.Node;
        var panel = Add<Image>("popupView", Node, frame);
        (panel.Sprite, panel.Style) = (Assets.Get<Sprite>("starfield"), ImageStyle.Tiled);
        popupView = panel.Node;
        UIKit.setOpacity(Node, 0);
    }

    /// <summary>In the middle of the screen, and no larger than that.</summary>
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
        if (isNews) (buttons ??= popupView.GetOrAdd<CanvasGroup>()).Interactable = isLeaving || MayDismiss; // its buttons are dim until then
    }
}
