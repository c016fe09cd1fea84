using System.Collections;

namespace Verdanova.Game;

// Highlights the control that the player should use next. The rest of the screen is dark and ignores taps.
public sealed partial class AppDelegate
{
    /// <summary>The popup over a highlighted control. Enter and Space tap the control.</summary>
    sealed class TutorialHighlight : RKPopupView
    {
        public override bool Confirm()
        {
            Pointer.Tap(popupView.Box.ToScreen(popupView.Box.Size / 2));
            return true;
        }

        public override bool GoBack() => false;
    }

    /// <summary>The highlight of the control that the tutorial is about, if there is one.</summary>
    public static Node? tutorialHighlightFrame;

    /// <param name="frame">The frame of the control within the safe area. Nothing is highlighted if it is empty.</param>
    public static IEnumerator tutorialHighlightAtFrame(Rect frame)
    {
        yield return null; // otherwise, the tap that caused this call would remove the highlight again
        if (AddHighlightPopup("TutorialPopupHighLight", frame) is not { } popup) yield break;

        // The highlight is behind all other popups.
        var layers = popup.Node.Parent!.Children;
        var layersBehindPopups = layers.TakeWhile(static layer => layer.Get<RKPopupView>() == null);
        popup.Node.SiblingIndex = layersBehindPopups.Count();
        AddBrackets(popup.popupView);
        AddMasks(frame, popup.Node);
        popup.popupView.GetOrAdd<CanvasGroup>().IsHitTestVisible = false;
        popup.StartCoroutine(UIKit.animateAlphaBackAndForth(popup.popupView, 0.4f));
    }

    /// <summary>Highlights a control only with a frame. The rest of the screen stays bright and can be used.</summary>
    public static IEnumerator tutorialHighlightBoxAtFrame(Rect frame)
    {
        yield return Wait.Seconds(0.1f);
        if (AddHighlightPopup("TutorialPopup", frame) is not { } popup) yield break;

        var box = UIKit.addImage(0, 0, frame.Width, frame.Height, popup.popupView);
        box.Node.Name = "bracket";
        box.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        box.Sprite = Assets.Get<Sprite>("Frame");
        box.Style = ImageStyle.Sliced;
        box.KeepsAspect = false;
        popup.Node.Get<CanvasGroup>()!.IsHitTestVisible = false;
        popup.StartCoroutine(UIKit.animateAlphaBackAndForth(popup.Node, 0.8f));
    }

    /// <summary>
    /// Adds an invisible popup over a control, in place of the previous highlight. Returns null if the frame is empty.
    /// </summary>
    static RKPopupView? AddHighlightPopup(string name, Rect frame)
    {
        if (frame.Width <= 0 || frame.Height <= 0) return null;

        if (tutorialHighlightFrame.Exists())
            tutorialHighlightFrame.Destroy();
        tutorialHighlightFrame = new(name);
        var popup = tutorialHighlightFrame.Add<TutorialHighlight>();
        popup.initWithFrame(frame, blur: false, "SafeArea");
        popup.popupView.Get<Image>()!.Color = Color.Clear;
        popup.backgroundView!.Destroy();
        popup.glowView!.Destroy();
        popup.showAnimated(false, 0);
        return popup;
    }

    /// <summary>Adds a bracket at each corner of a view. On a low view, the upper and lower brackets meet.</summary>
    internal static void AddBrackets(Node view)
    {
        const float Width = 20, Thickness = 4;
        var right = view.width();
        var bottom = view.height() - Thickness;
        var length = MathF.Max(0, MathF.Min(Width - Thickness, view.height() / 2 - Thickness));

        Add("bracket11", 0, Thickness, Thickness, length);
        Add("bracket12", 0, 0, Width, Thickness);
        Add("bracket21", right - Thickness, Thickness, Thickness, length);
        Add("bracket22", right - Width, 0, Width, Thickness);
        Add("bracket31", 0, bottom - length, Thickness, length);
        Add("bracket32", 0, bottom, Width, Thickness);
        Add("bracket41", right - Thickness, bottom - length, Thickness, length);
        Add("bracket42", right - Width, bottom, Width, Thickness);

        void Add(string name, float x, float y, float width, float height)
        {
            var bar = UIKit.addImage(x, y, width, height, view);
            bar.Node.Name = name;
            bar.Color = QVConstants.QVColorBlueGlow;
        }
    }

    /// <summary>Darkens everything around a frame, up to the edges of the screen, and blocks taps there.</summary>
    internal static void AddMasks(Rect frame, Node popup)
    {
        var shade = Color.Black.WithAlpha(0.75f);
        var screenLeft = -UIKit.GetRectTransform()!.Position.X; // negative, because the popup only fills the safe area
        var screenRight = screenLeft + QVConstants.ScreenWidth("Canvas");
        var screenBottom = QVConstants.ScreenHeight("Canvas");
        var top = MathF.Abs(frame.Y);
        var bottom = top + MathF.Abs(frame.Height);

        AddMask(screenLeft, 0, screenRight, top);
        AddMask(screenLeft, top, frame.X, bottom);
        AddMask(frame.X + frame.Width, top, screenRight, bottom);
        AddMask(screenLeft, bottom, screenRight, screenBottom);
        if (IsHexagon(frame))
            AddCornerMask();

        void AddMask(float fromX, float fromY, float toX, float toY)
        {
            var isEmpty = toX <= fromX || toY <= fromY;
            if (isEmpty) return;

            var mask = UIKit.addImage(fromX, fromY, toX - fromX, toY - fromY, popup);
            mask.Color = shade;
        }

        // Darkens the corners around a hexagon, because other hexagons reach into them.
        void AddCornerMask()
        {
            var corners = UIKit.addImage(frame.X, top, frame.Width, bottom - top, popup);
            corners.Sprite = Assets.Get<Sprite>("HexButton_Corners");
            corners.Style = ImageStyle.Sliced; // fills the frame
            corners.Color = shade;
            corners.IsHitTestVisible = false;
            corners.Node.MoveToBack(); // behind the brackets
        }
    }

    /// <summary>Returns whether a frame has the proportions of the hub's hexagonal buttons.</summary>
    static bool IsHexagon(Rect frame)
    {
        const float HexagonRatio = (float)QVConstants.QVHexWidth / QVConstants.QVHexHeight, Tolerance = 0.01f;
        var ratio = frame.Width / MathF.Abs(frame.Height);
        return MathF.Abs(ratio - HexagonRatio) < Tolerance;
    }
}
