namespace Verdanova.Game;

public static partial class Extension_Transform
{
    /// <summary>Destroys all children later in this frame. Until then, they can still be found.</summary>
    public static void DestroyAllChildren(this Node transform)
    {
        foreach (var child in transform.Children)
            child.Destroy();
    }

    /// <summary>Destroys all children immediately, so that others can take their place.</summary>
    public static void DestroyAllChildrenNow(this Node transform)
    {
        while (transform.Children.Count > 0)
            transform.Children[^1].DestroyNow();
    }
}
