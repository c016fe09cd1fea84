namespace Verdanova.Game;

/// <summary>
/// Shows an error message next to the cart's checkout button, or in the middle of a panel that is otherwise empty.
/// </summary>
public sealed class ErrorPanel : ShopView
{
    const float TextHeight = 36;

    public Label ErrorMessage = null!;

    public void Show(string error, bool isAlone)
    {
        ErrorMessage.Text = error;
        ErrorMessage.Alignment = isAlone ? Alignment.MiddleCenter : Alignment.MiddleLeft;
        ErrorMessage.Node.Box.Position = isAlone
            ? new((Width - ErrorMessage.Node.width()) / 2, (TextHeight - Height) / 2)
            : new(Side, TextHeight + 14 - Height);
        Node.Active = true;
    }

    protected override void OnCreate()
    {
        ErrorMessage = UIKit.AddText(Node, new(0, 0, Math.Min(Width - 2 * Side - 236, 360), TextHeight), "", 15, 2,
            QVConstants.WarningColor);
        ErrorMessage.IsHitTestVisible = false;
    }
}
