namespace Verdanova.Engine;

/// <summary>
/// Lays out all views that have changed, once a frame before drawing. The widths are set first, because the heights depend on
/// them. Sizes are calculated from the innermost views outwards, and positions from the outermost views inwards.
/// </summary>
public static class LayoutEngine
{
    /// <summary>
    /// The maximum number of times that a layout is calculated. Some never settle, because a height keeps changing a width.
    /// </summary>
    const int MaxRounds = 3;

    /// <summary>Whether the current round has set the widths already and is setting the heights now.</summary>
    static bool isSettingHeights;

    /// <summary>Whether a width has changed after the views around it were arranged.</summary>
    static bool needsAnotherRound;

    /// <summary>
    /// Lays out a view and everything below it immediately, for code that needs the result before the next frame. Does nothing if
    /// nothing has changed.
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
    /// Sets the size of a view along an axis. If a width changes while the heights are being set, everything is laid out again.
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

    /// <summary>Calculates the sizes that depend on the contents of the views.</summary>
    static void Measure(Node node, Axis axis)
    {
        if (!node.NeedsLayout || !node.IsActive) return;
        foreach (var child in node.ChildList)
            Measure(child, axis);
        if (!node.HasBox) return;

        // Layouts come first, because a fitter may need the size that the layout of the same view asks for.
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

    /// <summary>Sets the sizes that depend on the parents, and the positions.</summary>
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
        // Fitters come first, because they set the size of the view, in which the layout then arranges the children.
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
