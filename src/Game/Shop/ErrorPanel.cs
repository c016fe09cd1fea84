namespace Verdanova.Game;

/// <summary>Says what went wrong: beside the cart's button, or in the middle where there is nothing else.</summary>
public sealed class ErrorPanel : ShopView
{
    const float PaneHeight = 36;

    public Label ErrorMessage = null!;

    Node pane = null!;

    public void Show(string error, bool isAlone)
    {
        ErrorMessage.Text = error;
        pane.Box.Position = isAlone
            ? new((Width - pane.width()) / 2, (PaneHeight - Height) / 2)
            : new(16, PaneHeight + 14 - Height);
        Node.Active = true;
    }

    protected override void OnCreate()
    {
        pane = Glass.Panel("Pane", Node, isOpaque: true);
        UIKit.setToRect(new(0, 0, Math.Min(Width - 268, 360), PaneHeight), pane);
        pane.Get<Image>()!.TakesTouches = false;
        ErrorMessage = UIKit.AddText(pane, new(12, 0, pane.width() - 24, PaneHeight), "", 13, 2, UIKit.Warning);
        ErrorMessage.TakesTouches = false;
    }
}
