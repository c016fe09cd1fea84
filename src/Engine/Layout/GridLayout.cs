using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A layout that arranges its children in a grid of equally sized cells, row by row from the upper left.</summary>
public sealed class GridLayout : Layout
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>The number of columns, or 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    internal override SizeRequest MeasureChildren(Axis axis)
    {
        if (axis == Axis.Vertical)
            return SizeRequest.Fixed(GetGridLength(axis, CountRows()));
        if (Columns > 0)
            return SizeRequest.Fixed(GetGridLength(axis, Columns));

        // Before the width is set, the number of columns that fit is unknown. The grid asks for about as many columns as rows.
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
        var width = Node.Box.Width - Padding.Sum.X + Spacing.X; // there is no spacing after the last column
        var fittingColumns = (int)(width / (CellSize.X + Spacing.X) + RoundingMargin);
        return Math.Max(fittingColumns, 1);
    }

    int CountRows()
    {
        var columns = CountColumns();
        return (ArrangedChildren.Count + columns - 1) / columns; // rounded up
    }

    /// <summary>Returns the length of the grid along an axis, including the spacing between the cells.</summary>
    /// <param name="cellCount">The number of cells along the axis.</param>
    float GetGridLength(Axis axis, int cellCount)
    {
        var length = cellCount * (CellSize + Spacing).Along(axis) - Spacing.Along(axis);
        return Math.Max(length, 0);
    }
}
