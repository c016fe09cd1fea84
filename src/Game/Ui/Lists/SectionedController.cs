using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base class for controllers of tables and collections. It divides the rows of a list into sections, and creates the cells.
/// </summary>
public abstract class SectionedController<TView> : Component where TView : RecyclingList
{
    /// <summary>The number of cells created so far. The name of each cell contains its number.</summary>
    public int m_numInstancesCreated;

    /// <summary>
    /// The kinds of the cells that the templates create, by the name of the template. Needed to find reusable cells.
    /// </summary>
    readonly Dictionary<string, string> kindsByTemplate = [];

    protected abstract int CountSections(TView view);
    protected abstract int CountRows(TView view, int section);

    /// <summary>Returns the row of the list that is at an index path.</summary>
    protected int GetRow(TView view, HXIndexPath path)
    {
        var row = path.row;
        for (var section = 0; section < path.section; section++)
            row += CountRows(view, section);
        return row;
    }

    /// <summary>Returns the index path of a row of the list.</summary>
    protected HXIndexPath GetIndexPath(TView view, int row)
    {
        var sectionStart = 0;
        for (var section = 0; section < CountSections(view); section++)
        {
            var rowCount = CountRows(view, section);
            if (row < sectionStart + rowCount) return new(section, row - sectionStart);
            sectionStart += rowCount;
        }
        throw new ArgumentOutOfRangeException(nameof(row), row, $"There are only {sectionStart} rows.");
    }

    /// <summary>
    /// Creates a list from a template, and adds it to the safe area of the screen. The viewport resizes with the list.
    /// </summary>
    protected static TView CreateList(string template, Rect frame)
    {
        var view = Assets.Instantiate(template, UIKit.GetCanvas("SafeArea")!.Node);
        view.Add<CanvasGroup>();
        UIKit.setToRect(frame, view);
        return view.Get<TView>()!;
    }

    /// <summary>Returns a reusable cell, or creates one from a template.</summary>
    protected TCell GetCell<TCell>(TView view, string template, Vector2 size, out bool isNew) where TCell : ReusableCell
    {
        TCell? cell = null;
        if (kindsByTemplate.TryGetValue(template, out var kind))
            cell = view.TakeReusableCell(kind) as TCell;

        isNew = cell == null;
        cell ??= CreateCell<TCell>(template);
        cell.Node.Box.SizeDelta = size; // the code that fills the cell needs its size before the list places it
        return cell;
    }

    /// <summary>Extends labels to the right edge of the list.</summary>
    protected static void ExtendToRightEdge(TView view, params ReadOnlySpan<Label> labels)
    {
        foreach (var label in labels)
        {
            var text = label.Node;
            var width = view.Node.width() - text.left();
            UIKit.setToRect(new(text.left(), text.top(), width, text.height()), text);
        }
    }

    /// <summary>Sets the action that a tap on a cell runs, instead of the one for the cell's previous row.</summary>
    protected static void SetTapAction(ReusableCell cell, Action tapped) => cell.Node.Get<Button>()!.SetListener(tapped);

    /// <summary>Lights up a cell briefly after a tap, unless the tap has closed the list.</summary>
    /// <param name="normalColor">The color to which the cell fades back.</param>
    protected void FlashCell(ReusableCell cell, Color normalColor)
    {
        if (!this.Exists() || !cell.Exists()) return;

        var image = cell.Node.Get<Image>()!;
        image.Color = QVConstants.QVColorBlueGlow;
        StartCoroutine(image.FadeCellColor(normalColor, 0.25f));
    }

    /// <summary>Fades a list in, or fades it out and then destroys it.</summary>
    protected static IEnumerator Fade(TView view, float duration, float delay, bool fadeIn) =>
        UIKit.Fade(view.Node.Get<CanvasGroup>()!, duration, delay, fadeIn, shouldDestroy: true);

    TCell CreateCell<TCell>(string template) where TCell : ReusableCell
    {
        var cell = Assets.Instantiate(template).Get<TCell>()!;
        m_numInstancesCreated++;
        cell.Node.Name = $"VisibleCounterCellInstance_{m_numInstancesCreated}";
        kindsByTemplate[template] = cell.Kind;
        return cell;
    }
}
