using System.Collections;

namespace Verdanova.Game;

/// <summary>What the controllers of tables and of collections share: sections laid over the rows of a list, and its cells.</summary>
public abstract class SectionedController<TView> : Component where TView : RecyclingList
{
    /// <summary>Cells made so far; each bears its number.</summary>
    public int m_numInstancesCreated;

    // What a template makes, by which its cells are found again.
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

    /// <summary>A new list of a template, on the screen's safe area. What it is seen through keeps to its size.</summary>
    protected static TView Make(string template, Rect frame)
    {
        var view = Assets.Instantiate(template, UIKit.GetCanvas("SafeArea")!.Node);
        view.Add<CanvasGroup>();
        UIKit.setToRect(frame, view);
        return view.Get<TView>()!;
    }

    /// <summary>A cell that is free for another row, or a new one of a template.</summary>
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
        // Who fills it measures it before the list gives it its place.
        cell.Node.Box.SizeDelta = new(width, height);
        return cell;
    }

    /// <summary>Texts as long as the list is wide.</summary>
    protected static void Stretch(TView view, params ReadOnlySpan<Label> labels)
    {
        foreach (var label in labels)
        {
            var text = label.Node;
            UIKit.setToRect(new(text.left(), text.top(), view.Node.width() - text.left(), text.height()), text);
        }
    }

    protected static void Listen(ReusableCell cell, Action tapped) => cell.Node.Get<Button>()!.SetListener(tapped);

    /// <summary>Shows that a tap has arrived, unless it has led to the end of the list.</summary>
    protected void Flash(ReusableCell cell, Color rest)
    {
        if (!this.Exists() || !cell.Exists()) return;
        var image = cell.Node.Get<Image>()!;
        image.Color = QVConstants.QVColorBlueGlow;
        StartCoroutine(image.FadeCellColor(rest, 0.25f));
    }

    /// <summary>A list that has faded out is destroyed.</summary>
    protected static IEnumerator Fade(TView view, float duration, float delay, bool fadeIn) =>
        UIKit.Fade(view.Node.Get<CanvasGroup>()!, duration, delay, fadeIn, shouldDestroy: true);
}
