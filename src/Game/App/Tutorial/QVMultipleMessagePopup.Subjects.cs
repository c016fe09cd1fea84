namespace Verdanova.Game;

// While a message explains something on the screen, everything else is dark.
public sealed partial class QVMultipleMessagePopup
{
    /// <summary>
    /// What each message explains. The y coordinates are distances below the top of the safe area. An empty frame stands for a
    /// message about nothing on the screen.
    /// </summary>
    Rect[] messageAreas = [];
    Node? darkness, brackets;

    /// <param name="areas">
    /// For each message, the frame of what it explains, within the safe area. Nothing is highlighted if a frame is empty.
    /// </param>
    public void SetMessageAreas(params Rect[] areas)
    {
        // The frames of views have negative y coordinates, because y points up.
        messageAreas = Array.ConvertAll(areas, static area => area with { Y = MathF.Abs(area.Y) });
        HighlightMessageArea();
    }

    /// <summary>Highlights what the current message explains, and moves the panel so that it doesn't cover that.</summary>
    void HighlightMessageArea()
    {
        var area = messageAreas.ElementAtOrDefault(speech.currentMessage - 1);
        MovePanelClearOf(area);
        darkness?.Destroy();
        brackets?.Destroy();
        var isEmpty = area.Width == 0;
        if (isEmpty) return;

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
