namespace Verdanova.Game;

// Views are found by their names. Names of digits are called tags, and are names like any other.
public static partial class GraphicExtensions
{
    /// <summary>The first of this name: the view itself, then depth first below it, whether active or not.</summary>
    public static Node? GetChildWithTag(this Node view, string inputTag) => view.Find(inputTag);

    public static Node? GetChildGameObject(this Node view, string withName) => view.Find(withName);

    /// <summary>Among active objects, the first of this name below the view; or only the view itself.</summary>
    public static Node? GetChildGameObject(this Node go, string name, bool includeParent = false) =>
        go.Tree(includeInactive: false).Find(node => node == go == includeParent && node.Name == name);

    /// <summary>Among active objects, the first component of a kind below the view; or only on the view itself.</summary>
    public static T? GetChildComponent<T>(this Node go, bool includeParent = false) where T : class =>
        go.GetAllBelow<T>().Find(component => (component as Component)!.Node == go == includeParent);
}
