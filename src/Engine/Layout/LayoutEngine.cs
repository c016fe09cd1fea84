namespace Verdanova.Engine;

/// <summary>
/// Lays out the views that have changed. This happens in every tick, before the frame is drawn. Widths are set before heights,
/// because a height can depend on a width. Sizes that depend on content are calculated from the innermost views outward. All
/// other sizes and the positions are then set from the outermost views inward.
/// </summary>
public static class LayoutEngine
{
    /// <summary>
    /// The maximum number of rounds in one layout. Another round is needed whenever setting the heights changes a width, and some
    /// layouts would never settle.
    /// </summary>
    const int MaxRounds = 3;

    /// <summary>Whether the current round has finished setting the widths and is now setting the heights.</summary>
    static bool isSettingHeights;

    /// <summary>Whether a width has changed while the heights were being set.</summary>
    static bool needsAnotherRound;

    /// <summary>
    /// Immediately lays out a view and everything below it. Call this method if you need the new sizes and positions before the
    /// next frame is drawn. Does nothing if nothing has changed.
    /// </summary>
    public static void Rebuild(Node view)
    {
        if (!view.NeedsLayout) return;

        for (var round = 0; round < MaxRounds; round++)
        {
            LayOut(view);
            if (!needsAnotherRound) break;
        }
        ClearNeedsLayout(view);
    }

    /// <summary>Lays out all views that have changed.</summary>
    public static void Update()
    {
        for (var i = 0; i < Scenes.RootList.Count; i++)
            Rebuild(Scenes.RootList[i]);
    }

    /// <summary>
    /// Sets the size of a view along an axis. If this changes a width while the heights are being set, another round follows.
    /// </summary>
    internal static void Resize(Node view, Axis axis, float size)
    {
        var hasChanged = view.Box.Resize(axis, size);
        if (hasChanged && axis == Axis.Horizontal && isSettingHeights)
            needsAnotherRound = true;
    }

    static void LayOut(Node view)
    {
        needsAnotherRound = false;

        isSettingHeights = false;
        Measure(view, Axis.Horizontal);
        Arrange(view, Axis.Horizontal);

        isSettingHeights = true;
        Measure(view, Axis.Vertical);
        Arrange(view, Axis.Vertical);
    }

    /// <summary>Calculates the sizes that depend on the content of the views.</summary>
    static void Measure(Node node, Axis axis)
    {
        if (!node.NeedsLayout || !node.IsActive) return;

        foreach (var child in node.ChildList)
            Measure(child, axis);
        if (!node.HasBox) return;

        // Layouts are measured first, because a fitter may need the size that the layout of the same view asks for.
        foreach (var component in node.ComponentList)
        {
            if (component is Layout { IsActive: true } layout)
                layout.Measure(axis);
        }
        foreach (var component in node.ComponentList)
        {
            if (component is Fitter { IsActive: true } fitter)
                fitter.FitToContent(axis);
        }
    }

    /// <summary>Sets the positions of the views, and the sizes that depend on their parents.</summary>
    static void Arrange(Node node, Axis axis)
    {
        if (!node.NeedsLayout || !node.IsActive) return;

        if (node.HasBox)
            ArrangeView(node, axis);
        foreach (var child in node.ChildList)
            Arrange(child, axis);
    }

    static void ArrangeView(Node view, Axis axis)
    {
        // Fitters come first, because they set the size of the view. The layout then arranges the children within that size.
        foreach (var component in view.ComponentList)
        {
            if (component is Fitter { IsActive: true } fitter)
                fitter.FitToParent(axis);
        }
        foreach (var component in view.ComponentList)
        {
            if (component is Layout { IsActive: true } layout)
                layout.ArrangeChildren(axis);
        }
    }

    static void ClearNeedsLayout(Node node)
    {
        if (!node.NeedsLayout) return;

        node.NeedsLayout = false;
        foreach (var child in node.ChildList)
            ClearNeedsLayout(child);
    }
}
