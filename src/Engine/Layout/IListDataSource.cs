namespace Verdanova.Engine;

/// <summary>Provides the rows of a <see cref="RecyclingList"/>. In a horizontal list, the "rows" are columns.</summary>
public interface IListDataSource
{
    /// <summary>The number of rows.</summary>
    int Count { get; }

    /// <summary>Returns the height of a row, or its width in a horizontal list.</summary>
    float GetRowSize(int row);

    /// <summary>
    /// Returns the cell for a row that has come into view. This can be a new cell, or a hidden one from
    /// <see cref="RecyclingList.TakeReusableCell"/>.
    /// </summary>
    ListCell GetCell(int row);
}
