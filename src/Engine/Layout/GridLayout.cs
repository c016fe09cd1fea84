using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A layout that places its children in cells of equal size, row by row from the upper left corner.</summary>
public sealed class GridLayout : Layout
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>The number of cells in a row, or 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    internal override SizeRequest MeasureChildren(int axis)
    {
        // The number of columns that fit is unknown until the width is set. Until then, a grid with as many columns as rows is a
        // good guess.
        var columns = Columns > 0 ? Columns : (int)MathF.Ceiling(MathF.Sqrt(Members.Count));
        return axis == 0
            ? new SizeRequest(Length(0, Columns > 0 ? columns : 1), Length(0, columns), 0)
            : new SizeRequest(Length(1, Count.Rows), Length(1, Count.Rows), 0);
    }

    internal override void Place(int axis)
    {
        var (columns, rows) = Count;
        var used = Length(axis, axis == 0 ? Math.Min(columns, Members.Count) : rows);
        var start = Padding.TopLeft[axis] + (Node.Box.Size[axis] - Padding.Sum[axis] - used) * Alignment.ToFraction()[axis];
        for (var i = 0; i < Members.Count; i++)
        {
            var cell = axis == 0 ? i % columns : i / columns;
            Members[i].Box.Place(axis, start + cell * (CellSize + Spacing)[axis], CellSize[axis]);
        }
    }

    (int Columns, int Rows) Count
    {
        get
        {
            var room = Node.Box.Width - Padding.Sum.X + Spacing.X;
            var columns = Columns > 0 ? Columns : Math.Max((int)(room / (CellSize.X + Spacing.X) + 0.001f), 1);
            return (columns, (Members.Count + columns - 1) / columns);
        }
    }

    float Length(int axis, int cells) => Math.Max(cells * (CellSize + Spacing)[axis] - Spacing[axis], 0);
}
