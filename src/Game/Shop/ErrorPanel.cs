namespace Verdanova.Game;

/// <summary>
/// Shows an error message next to the cart's checkout button, or in the middle of a panel that is otherwise empty.
/// </summary>
public sealed class ErrorPanel : ShopView
{
    const float TextHeight = 36, MaxTextWidth = 360;

    /// <summary>The width of the cart's checkout button, and the gap beside it.</summary>
    const float RoomForButton = 236;

    public Label ErrorMessage = null!;

    /// <summary>Shows a message.</summary>
    /// <param name="isAlone">Whether the panel is empty, so that the message appears in its middle.</param>
    public void Show(string error, bool isAlone)
    {
        const float BottomMargin = 14;
        var view = ErrorMessage.Node;
        ErrorMessage.Text = error;
        ErrorMessage.Alignment = isAlone ? Alignment.MiddleCenter : Alignment.MiddleLeft;

        var left = isAlone ? (Width - view.width()) / 2 : SideMargin;
        var top = isAlone ? (Height - TextHeight) / 2 : Height - (TextHeight + BottomMargin);
        UIKit.setToRect(new(left, top, view.width(), TextHeight), view);
        Node.Active = true;
    }

    protected override void OnCreate()
    {
        var width = Math.Min(Width - 2 * SideMargin - RoomForButton, MaxTextWidth);
        ErrorMessage = UIKit.AddText(Node, new(0, 0, width, TextHeight), "", 15, letterSpacing: 2, QVConstants.WarningColor);
        ErrorMessage.IsHitTestVisible = false;
    }
}
