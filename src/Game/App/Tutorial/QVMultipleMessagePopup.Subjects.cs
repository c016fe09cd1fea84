namespace Verdanova.Game;

// While a message explains something on the screen, everything else is dark.
public sealed partial class QVMultipleMessagePopup
{
    Rect[] messageAreas = [];
    Node? darkness, brackets;

    /// <param name="areas">
    /// For each message, the frame of what it explains, within the safe area. Nothing is highlighted if a frame is empty.
    /// </param>
    public void SetMessageAreas(params Rect[] areas)
    {
        messageAreas = areas;
        HighlightMessageArea();
    }

    void HighlightMessageArea()
    {
        darkness?.Destroy();
        brackets?.Destroy();
        var frame = messageAreas.ElementAtOrDefault(speech.currentMessage - 1); // empty if there is none for this message
        var top = -GetPanelFrame(frame).Y;
        popupView.setTop(top);
        glowView!.setTop(top + 1);
        if (frame.Width == 0) return;

        brackets = Add("subject", frame with { Y = MathF.Abs(frame.Y) });
        AppDelegate.AddBrackets(brackets);
        StartCoroutine(UIKit.animateAlphaBackAndForth(brackets, 0.4f));
        darkness = Add("darkness", default);
        AppDelegate.AddMasks(frame, darkness);

        // Adds a view behind the panel. Taps pass through it.
        Node Add(string name, Rect frame)
        {
            var view = Node.View(name, Node);
            UIKit.setToRect(frame, view);
            view.SiblingIndex = 1;
            view.Add<CanvasGroup>().IsHitTestVisible = false;
            return view;
        }
    }
}
