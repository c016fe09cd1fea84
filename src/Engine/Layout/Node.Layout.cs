namespace Verdanova.Engine;

partial class Node
{
    /// <summary>
    /// Whether this object or any object below it has to be laid out again. If it is true, it is also true for all objects above.
    /// </summary>
    internal bool NeedsLayout { get; set; }

    /// <summary>
    /// Makes the engine lay out this object again before the next frame is drawn. Call this after a change that affects its size
    /// or position.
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
