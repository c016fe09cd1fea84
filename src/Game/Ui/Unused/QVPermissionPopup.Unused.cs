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
        var fontSize = summaryLabel.FittedSize;

        var secondColumn = AddBody(new(Body.right(), Body.top(), Body.width(), Body.height()));
        var label = secondColumn.GetInChildren<Label>()!;
        label.BestFit = false;
        label.Size = fontSize;
        label.Text = info;
        label.Alignment = Alignment.UpperLeft;
    }
}
