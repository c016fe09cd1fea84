using System.Numerics;

namespace Verdanova.Game;

public partial class QVPermissionPopup
{
    public void removeCancelButton()
    {
        cancelButton?.Node.DestroyNow();
        cancelButton = null;
        ArrangeButtons();
    }

    /// <summary>Adds a second column of text. Each column gets half of the space, and both have the same font size.</summary>
    public void AddSecondColumn(string info)
    {
        Body.setWidth(Body.width() / 2);
        if (scrollView != null)
            summaryLabel.Node.Box.SizeDelta -= new Vector2(8, 0); // the scroll bar is between the columns
        var size = summaryLabel.FittedSize;
        var column = AddBody(new(Body.right(), Body.top(), Body.width(), Body.height())).GetInChildren<Label>()!;
        column.BestFit = false;
        column.Size = size;
        column.Text = info;
        column.Alignment = Alignment.UpperLeft;
    }
}
