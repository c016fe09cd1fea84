namespace Verdanova.Game;

public static partial class Extension_Transform
{
    /// <summary>At the end of the frame; until then they are still found.</summary>
    public static void DestroyAllChildren(this Node transform)
    {
        foreach (var child in transform.Children) child.Destroy();
    }
}
