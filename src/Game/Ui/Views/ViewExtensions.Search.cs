namespace Verdanova.Game;

// Views are found by their names. Names of digits are called tags, and are names like any other.
public static partial class ViewExtensions
{
    /// <summary>The first of this name: the view itself, then depth first below it, whether active or not.</summary>
    public static Node? GetChildWithTag(this Node view, string inputTag) => view.Find(inputTag);
}
