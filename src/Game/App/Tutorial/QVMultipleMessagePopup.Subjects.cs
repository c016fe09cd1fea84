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

    /// <summary>Highlights what the current message explains, and moves the panel so that it doesn't cover that.</summary>
    void HighlightMessageArea()
    {
        var area = messageAreas.ElementAtOrDefault(speech.currentMessage - 1); // empty if there is none for this message
        MovePanelClearOf(area);
        darkness?.Destroy();
        brackets?.Destroy();
        if (area.Width == 0) return;

        brackets = AddBehindPanel("subject", area);
        AppDelegate.AddBrackets(brackets);
        StartCoroutine(UIKit.animateAlphaBackAndForth(brackets, 0.4f));
        darkness = AddBehindPanel("darkness", frame: default);
        AppDelegate.AddMasks(area, darkness);
    }

    void MovePanelClearOf(Rect area)
    {
        const float GlowWidth = 1;
        var top = -GetPanelFrame(area).Y; // negative, because y points up
        popupView.setTop(top);
        glowView!.setTop(top + GlowWidth);
    }

    /// <summary>Adds a view behind the panel. Taps pass through it.</summary>
    Node AddBehindPanel(string name, Rect frame)
    {
        var view = Node.View(name, Node);
        UIKit.setToRect(frame, view);
        view.SiblingIndex = 1;
        view.Add<CanvasGroup>().IsHitTestVisible = false;
        return view;
    }
}
