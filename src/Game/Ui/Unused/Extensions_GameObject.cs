namespace Verdanova.Game;

/// <summary>
/// Finds and removes objects below another one. Searches by name include that object itself and inactive objects.
/// </summary>
public static partial class Extensions_GameObject
{
    public static Node? GetChildWithName(this Node view, string inputName) => view.Find(inputName);

    public static Node? GetLastChildWithName(this Node view, string inputName) =>
        view.DescendantsAndSelf().FindLast(node => node.Name == inputName);

    public static bool HasChildWithName(this Node view, string inputName) => view.Find(inputName) != null;

    public static bool HasChildWithTag(this Node view, string inputTag) => view.Find(inputTag) != null;

    /// <summary>Returns the component of the first direct child that has one of this type.</summary>
    public static T? GetComponentInChildrenOnly<T>(this Node view) where T : class =>
        view.Children.Select(child => child.Get<T>()).FirstOrDefault(component => component != null);

    /// <summary>Returns one component from each direct child that has any of this type.</summary>
    public static List<T> GetComponentsInChildrenOnly<T>(this Node view) where T : class =>
        [.. view.Children.Select(child => child.Get<T>()).OfType<T>()];

    /// <summary>Destroys all children later in this frame. Until then, they can still be found.</summary>
    public static void RemoveAllChildren(this Node view) => view.DestroyAllChildren();

    public static void PrintChildrenNames(this Node parent)
    {
        var line = new string('=', 38);
        Log.Debug($"PRINTING CHILDREN OF {parent.Name}");
        Log.Debug(line);
        foreach (var node in parent.DescendantsAndSelf())
            Log.Debug(node.Name);
        Log.Debug(line);
    }
}
