namespace Verdanova.Engine;

partial class Node
{
    /// <summary>
    /// Whether the layout of this node or of any node below it is outdated. If so, the same is true for all its ancestors.
    /// </summary>
    internal bool NeedsLayout { get; set; }

    /// <summary>
    /// Marks the layout of the node as outdated, so that it is updated before the next frame is drawn. Call this method after a
    /// change that affects the size or position of the node.
    /// </summary>
    public void InvalidateLayout()
    {
        var node = this;
        while (node is { NeedsLayout: false })
        {
            node.NeedsLayout = true;
            node = node.Parent;
        }
    }
}
