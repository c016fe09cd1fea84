namespace Verdanova.Engine;

/// <summary>
/// The sizes of all rows in a list, and the positions that result from them. All positions are measured from the start of the
/// first row.
/// </summary>
sealed class RowSizes(int count)
{
    readonly float[] sizes = new float[count];

    /// <summary>
    /// The position at which each row ends. Calculated on demand, because resizing a row moves all rows after it.
    /// </summary>
    readonly float[] ends = new float[count];

    /// <summary>The number of <see cref="ends"/> that are up to date, counted from the first row.</summary>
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
    /// Returns the index of the row at a position. If the position is outside the list, returns the first or last row.
    /// </summary>
    public int FindRowAt(float position)
    {
        // A binary search for the first row that ends at or after the position.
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
