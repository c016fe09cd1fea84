namespace Verdanova.Engine;

/// <summary>
/// The sizes of all rows of a list, and the positions that follow from them. Positions are measured from the start of the first
/// row.
/// </summary>
sealed class RowSizes(int count)
{
    readonly float[] sizes = new float[count];

    /// <summary>The position at which each row ends. Calculated on demand, because a change affects all later rows.</summary>
    readonly float[] ends = new float[count];

    /// <summary>The number of rows, from the first one on, whose <see cref="ends"/> are up to date.</summary>
    int calculatedEnds;

    public int Count => sizes.Length;

    /// <summary>The size of a row, including the spacing before it.</summary>
    public float this[int row]
    {
        get => sizes[row];
        set
        {
            sizes[row] = value;
            calculatedEnds = Math.Min(calculatedEnds, row);
        }
    }

    /// <summary>Returns the position at which a row ends.</summary>
    public float GetEnd(int row)
    {
        for (var i = calculatedEnds; i <= row; i++)
        {
            var start = i > 0 ? ends[i - 1] : 0;
            ends[i] = start + sizes[i];
        }
        calculatedEnds = Math.Max(calculatedEnds, row + 1);
        return ends[row];
    }

    /// <summary>
    /// Returns the row at a position, or the first or last row if the position is before or after all rows.
    /// </summary>
    public int FindRowAt(float position)
    {
        // A binary search for the first row that ends at the position or after it.
        var low = 0;
        var high = Count - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (GetEnd(middle) >= position)
                high = middle;
            else
                low = middle + 1;
        }
        return low;
    }
}
