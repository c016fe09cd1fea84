namespace Verdanova.Engine;

/// <summary>A range of consecutive rows in a list, given by the index of the first row and the number of rows.</summary>
public readonly record struct RowRange(int First, int Count)
{
    /// <summary>The index of the last row. Throws an exception if the range is empty.</summary>
    public int Last => Count > 0 ? First + Count - 1 : throw new InvalidOperationException("Empty range has no to()");
}
