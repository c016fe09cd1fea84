namespace Verdanova.Game;

// Finds views by their names. Names that consist of digits are also called tags.
public static partial class ViewExtensions
{
    /// <summary>
    /// Returns the view itself if it has the name, or else the first view below it that does, searching depth first. Inactive
    /// views are included.
    /// </summary>
    public static Node? GetChildWithTag(this Node view, string inputTag) => view.Find(inputTag);
}
