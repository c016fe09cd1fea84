using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The base class for controllers of tables and collections. It divides the rows of a list into sections, and creates the cells.
/// </summary>
public abstract class SectionedController<TView> : Component where TView : RecyclingList
{
    /// <summary>The number of cells created so far. The name of each cell contains its number.</summary>
    public int m_numInstancesCreated;

    // The kinds of the cells that the templates create, by the name of the template. Needed to find reusable cells.
    readonly Dictionary<string, string> kinds = [];

    protected abstract int SectionsOf(TView view);
    protected abstract int RowsOf(TView view, int section);

    protected int RowAt(TView view, HXIndexPath path)
    {
        var row = path.row;
        for (var section = 0; section < path.section; section++) row += RowsOf(view, section);
        return row;
    }

    protected HXIndexPath PathOf(TView view, int row)
    {
        var before = 0;
        for (var section = 0; section < SectionsOf(view); section++)
        {
            var rows = RowsOf(view, section);
            if (row < before + rows) return new(section, row - before);
            before += rows;
        }
        throw new ArgumentOutOfRangeException(nameof(row), row, $"There are only {before} rows.");
    }

    /// <summary>
    /// Creates a list from a template, and adds it to the safe area of the screen. The viewport resizes with the list.
    /// </summary>
    protected static TView Make(string template, Rect frame)
    {
        var view = Assets.Instantiate(template, UIKit.GetCanvas("SafeArea")!.Node);
        view.Add<CanvasGroup>();
        UIKit.setToRect(frame, view);
        return view.Get<TView>()!;
    }

    /// <summary>Returns a reusable cell, or creates one from a template.</summary>
    protected TCell CellOf<TCell>(TView view, string template, float width, float height, out bool isNew) where TCell : ReusableCell
    {
        var cell = kinds.TryGetValue(template, out var kind) ? view.TakeReusableCell(kind) as TCell : null;
        isNew = cell == null;
        if (cell == null)
        {
            cell = Assets.Instantiate(template).Get<TCell>()!;
            cell.Node.Name = $"VisibleCounterCellInstance_{++m_numInstancesCreated}";
            kinds[template] = cell.Kind;
        }
        // The cell needs its size now, because the code that fills it runs before the list places it.
        cell.Node.Box.SizeDelta = new(width, height);
        return cell;
    }

    /// <summary>Extends labels to the right edge of the list.</summary>
    protected static void Stretch(TView view, params ReadOnlySpan<Label> labels)
    {
        foreach (var label in labels)
        {
            var text = label.Node;
            UIKit.setToRect(new(text.left(), text.top(), view.Node.width() - text.left(), text.height()), text);
        }
    }

    protected static void Listen(ReusableCell cell, Action tapped) => cell.Node.Get<Button>()!.SetListener(tapped);

    /// <summary>Lights up a cell briefly after a tap, unless the tap has closed the list.</summary>
    protected void Flash(ReusableCell cell, Color rest)
    {
        if (!this.Exists() || !cell.Exists()) return;
        var image = cell.Node.Get<Image>()!;
        image.Color = QVConstants.QVColorBlueGlow;
        StartCoroutine(image.FadeCellColor(rest, 0.25f));
    }

    /// <summary>Fades a list in, or fades it out and then destroys it.</summary>
    protected static IEnumerator Fade(TView view, float duration, float delay, bool fadeIn) =>
        UIKit.Fade(view.Node.Get<CanvasGroup>()!, duration, delay, fadeIn, shouldDestroy: true);
}
