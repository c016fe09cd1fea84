namespace Verdanova.Game;

// While something is explained, it alone is lit.
public sealed partial class QVMultipleMessagePopup
{
    Rect[] messageAreas = [];
    Node? darkness, brackets;

    /// <param name="subjects">What each message speaks of, on the safe area. An empty frame marks nothing.</param>
    public void SetMessageAreas(params Rect[] subjects)
    {
        this.messageAreas = subjects;
        HighlightMessageArea();
    }

    void HighlightMessageArea()
    {
        darkness?.Destroy();
        brackets?.Destroy();
        var frame = messageAreas.ElementAtOrDefault(speech.currentMessage - 1);
        var top = -PlaceOfPanel(frame).Y;
        popupView.setTop(top);
        glowView!.setTop(top + 1);
        if (frame.Width == 0) return;
        brackets = Add("subject", frame with { Y = MathF.Abs(frame.Y) });
        AppDelegate.AddBrackets(brackets);
        StartCoroutine(UIKit.animateAlphaBackAndForth(brackets, 0.4f));
        darkness = Add("darkness", default);
        AppDelegate.AddMasks(frame, darkness);

        // Behind the panel. Taps pass through.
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
