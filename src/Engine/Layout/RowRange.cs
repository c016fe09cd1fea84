namespace Verdanova.Engine;

/// <summary>Neighboring rows of a list: the index of the first one, and their number.</summary>
public readonly record struct RowRange(int First, int Count)
{
    /// <summary>The index of the last row. An empty range doesn't have one.</summary>
    public int Last => Count > 0 ? First + Count - 1 : throw new InvalidOperationException("Empty range has no to()");
}
