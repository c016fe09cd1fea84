using System.Collections;

namespace Verdanova.Game;

// Shows the player which control to use: the rest of the screen is dark and takes no touches.
public sealed partial class AppDelegate
{
    /// <summary>The keyboard uses the control that it is around.</summary>
    sealed class TutorialHighlight : RKPopupView
    {
        public override bool GoOn()
        {
            Pointer.Tap(popupView.Box.ToScreen(popupView.Box.Size / 2));
            return true;
        }

        public override bool GoBack() => false;
    }

    /// <summary>What marks a control that the tutorial is about.</summary>
    public static Node? tutorialHighlightFrame;

    /// <param name="frame">On the safe area. An empty one marks nothing.</param>
    public static IEnumerator tutorialHighlightAtFrame(Rect frame)
    {
        yield return null; // the tap that asked for it is still on its way, and would take it away
        if (AddHighlightPopup("TutorialPopupHighLight", frame) is not { } popup) yield break;
        var layers = popup.Node.Parent!.Children;
        popup.Node.SiblingIndex = layers.TakeWhile(static layer => layer.Get<RKPopupView>() == null).Count();
        AddBrackets(popup.popupView);
        AddMasks(frame, popup.Node);
        popup.popupView.GetOrAdd<CanvasGroup>().IsHitTestVisible = false;
        popup.StartCoroutine(UIKit.animateAlphaBackAndForth(popup.popupView, 0.4f));
    }

    /// <summary>Only a frame around the control; the rest of the screen stays as it is.</summary>
    public static IEnumerator tutorialHighlightBoxAtFrame(Rect frame)
    {
        yield return Wait.Seconds(0.1f);
        if (AddHighlightPopup("TutorialPopup", frame) is not { } popup) yield break;
        var box = UIKit.addImage(0, 0, frame.Width, frame.Height, popup.popupView);
        (box.Node.Name, box.Color) = ("bracket", QVConstants.QVColorBlueGlow.WithAlpha(0.4f));
        (box.Sprite, box.Style, box.KeepsAspect) = (Assets.Get<Sprite>("Frame"), ImageStyle.Sliced, false);
        popup.Node.Get<CanvasGroup>()!.IsHitTestVisible = false;
        popup.StartCoroutine(UIKit.animateAlphaBackAndForth(popup.Node, 0.8f));
    }

    /// <summary>An invisible popup over the control, in place of the last one.</summary>
    static RKPopupView? AddHighlightPopup(string name, Rect frame)
    {
        if (frame.Width <= 0 || frame.Height <= 0) return null;
        if (tutorialHighlightFrame.Exists()) tutorialHighlightFrame.Destroy();
        tutorialHighlightFrame = new(name);
        var popup = tutorialHighlightFrame.Add<TutorialHighlight>();
        popup.initWithFrame(frame, false, "SafeArea");
        popup.popupView.Get<Image>()!.Color = Color.Clear;
        popup.backgroundView!.Destroy();
        popup.glowView!.Destroy();
        popup.showAnimated(false, 0);
        return popup;
    }

    /// <summary>An angle at each corner. On a low view they meet.</summary>
    internal static void AddBrackets(Node view)
    {
        const float Width = 20, Thickness = 4;
        var (right, bottom) = (view.width(), view.height() - Thickness);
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
            (bar.Node.Name, bar.Color) = (name, QVConstants.QVColorBlueGlow);
        }
    }

    /// <summary>Around the frame, up to the edges of the whole screen.</summary>
    internal static void AddMasks(Rect frame, Node popup)
    {
        var shade = Color.Black.WithAlpha(0.75f);
        var left = -UIKit.GetRectTransform()!.Position.X;
        var (right, height) = (left + QVConstants.ScreenWidth("Canvas"), QVConstants.ScreenHeight("Canvas"));
        var (top, bottom) = (MathF.Abs(frame.Y), MathF.Abs(frame.Y) + MathF.Abs(frame.Height));
        Add(left, 0, right, top);
        Add(left, top, frame.X, bottom);
        Add(frame.X + frame.Width, top, right, bottom);
        Add(left, bottom, right, height);
        // Frames of this shape are those of hexagons: their neighbours reach into the corners.
        if (MathF.Abs(frame.Width / MathF.Abs(frame.Height) - (float)QVConstants.QVHexWidth / QVConstants.QVHexHeight) < 0.01f)
        {
            var corners = UIKit.addImage(frame.X, top, frame.Width, bottom - top, popup);
            (corners.Sprite, corners.Style) = (Assets.Get<Sprite>("HexButton_Corners"), ImageStyle.Sliced); // ends where the others begin
            (corners.Color, corners.IsHitTestVisible) = (shade, false);
            corners.Node.MoveToBack(); // behind the brackets
        }

        void Add(float x, float y, float toX, float toY)
        {
            if (toX > x && toY > y) UIKit.addImage(x, y, toX - x, toY - y, popup).Color = shade;
        }
    }
}
