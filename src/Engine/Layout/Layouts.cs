namespace Verdanova.Engine;

/// <summary>
/// The layout pass, which arranges all views that have changed, once a frame before drawing. It sets the widths first, because
/// the heights depend on them. Sizes are calculated from the innermost views outwards, and positions from the outermost views
/// inwards.
/// </summary>
public static class Layouts
{
    static int axis;
    static bool widthsFollowHeights;

    /// <summary>
    /// Arranges a view and everything below it immediately, for code that needs the result before the next frame. Does nothing if
    /// nothing has changed.
    /// </summary>
    public static void Rebuild(Node view)
    {
        if (!view.NeedsLayout) return;
        var rounds = 3;
        do
        {
            widthsFollowHeights = false;
            for (axis = 0; axis < 2; axis++)
            {
                Measure(view);
                Place(view);
            }
        }
        while (widthsFollowHeights && --rounds > 0);
        Settle(view);
    }

    /// <summary>Arranges all views that have changed.</summary>
    public static void Update()
    {
        for (var i = 0; i < Scenes.RootList.Count; i++) Rebuild(Scenes.RootList[i]);
    }

    /// <summary>
    /// Sets the size of a view along an axis during the layout pass. If a width changes while heights are being set, the pass
    /// runs again.
    /// </summary>
    internal static void Resize(Node view, int along, float size)
    {
        if (!view.Box.Resize(along, size)) return;
        widthsFollowHeights |= along < axis;
    }

    static void Measure(Node node)
    {
        if (!node.NeedsLayout || !node.IsActive) return;
        foreach (var child in node.ChildList) Measure(child);
        if (!node.HasBox) return;
        // Layouts come first, because a fitter needs the size that the layout on the same object has calculated.
        foreach (var component in node.ComponentList)
            if (component is Layout { IsActive: true } layout) layout.Measure(axis);
        foreach (var component in node.ComponentList)
            if (component is Fitter { IsActive: true } fitter) fitter.FitToContent(axis);
    }

    static void Place(Node node)
    {
        if (!node.NeedsLayout || !node.IsActive) return;
        if (node.HasBox)
        {
            foreach (var component in node.ComponentList)
                if (component is Fitter { IsActive: true } fitter) fitter.FitToParent(axis);
            foreach (var component in node.ComponentList)
                if (component is Layout { IsActive: true } layout) layout.Place(axis);
        }
        foreach (var child in node.ChildList) Place(child);
    }

    static void Settle(Node node)
    {
        if (!node.NeedsLayout) return;
        node.NeedsLayout = false;
        foreach (var child in node.ChildList) Settle(child);
    }
}

public sealed partial class Node
{
    /// <summary>
    /// Whether this object or one below it has to be arranged again. If this is set, it is also set on all parents.
    /// </summary>
    internal bool NeedsLayout { get; set; }

    /// <summary>Requests a new layout. Has to be called after any change to this object that a layout depends on.</summary>
    public void MarkLayout()
    {
        for (var node = this; node is { NeedsLayout: false }; node = node.Parent) node.NeedsLayout = true;
    }
}
