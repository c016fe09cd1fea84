namespace Verdanova.Engine;

/// <summary>The data source of a <see cref="RecyclingList"/>. In a horizontal list, "row" means column.</summary>
public interface IListDataSource
{
    /// <summary>The number of rows.</summary>
    int Count { get; }

    /// <summary>Returns the height of a row, or its width in a horizontal list.</summary>
    float GetRowSize(int row);

    /// <summary>
    /// Returns the cell for a row that comes into view: one from <see cref="RecyclingList.TakeReusableCell"/>, or a new one.
    /// </summary>
    ListCell GetCell(int row);
}
