using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A layout that places its children in cells of equal size, row by row from the upper left corner.</summary>
public sealed class GridLayout : Layout
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>The number of cells in a row, or 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    internal override SizeRequest MeasureChildren(Axis axis)
    {
        if (axis == Axis.Vertical)
            return SizeRequest.Fixed(GetGridLength(axis, CountRows()));
        if (Columns > 0)
            return SizeRequest.Fixed(GetGridLength(axis, Columns));

        // The number of columns that fit is unknown until the width is set. Until then, the grid prefers as many columns as rows.
        var estimatedColumns = (int)MathF.Ceiling(MathF.Sqrt(ArrangedChildren.Count));
        return new SizeRequest(Min: GetGridLength(axis, 1), Preferred: GetGridLength(axis, estimatedColumns), Flexible: 0);
    }

    internal override void ArrangeChildren(Axis axis)
    {
        var columns = CountColumns();
        var cellCount = axis == Axis.Horizontal ? Math.Min(columns, ArrangedChildren.Count) : CountRows();
        var freeSpace = GetInnerSize(axis) - GetGridLength(axis, cellCount);
        var gridStart = Padding.TopLeft.Along(axis) + freeSpace * GetAlignment(axis);

        var cellSize = CellSize.Along(axis);
        var cellDistance = (CellSize + Spacing).Along(axis);
        for (var i = 0; i < ArrangedChildren.Count; i++)
        {
            var cellIndex = axis == Axis.Horizontal ? i % columns : i / columns;
            ArrangedChildren[i].Box.Place(axis, gridStart + cellIndex * cellDistance, cellSize);
        }
    }

    int CountColumns()
    {
        if (Columns > 0) return Columns;
        const float RoundingMargin = 0.001f;
        var width = Node.Box.Width - Padding.Sum.X + Spacing.X; // the last cell needs no spacing after it
        var fittingColumns = (int)(width / (CellSize.X + Spacing.X) + RoundingMargin);
        return Math.Max(fittingColumns, 1);
    }

    int CountRows()
    {
        var columns = CountColumns();
        return (ArrangedChildren.Count + columns - 1) / columns; // rounded up
    }

    /// <summary>
    /// Returns the length of the grid along an axis, given the number of cells along that axis. Includes the spacing between the
    /// cells.
    /// </summary>
    float GetGridLength(Axis axis, int cellCount)
    {
        var length = cellCount * (CellSize + Spacing).Along(axis) - Spacing.Along(axis);
        return Math.Max(length, 0);
    }
}
