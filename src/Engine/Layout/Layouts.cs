namespace Verdanova.Engine;

/// <summary>
/// Arranges what has changed, once a frame before it is drawn: widths first, then the heights that follow from them; sizes
/// from the inside out, places from the outside in.
/// </summary>
public static class Layouts
{
    static int axis;
    static bool widthsFollowHeights;

    /// <summary>Arranges a view and everything below it at once, for code that needs the result now. Free when nothing has changed.</summary>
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

    /// <summary>Arranges everything that has changed.</summary>
    public static void Update()
    {
        for (var i = 0; i < Scenes.RootList.Count; i++) Rebuild(Scenes.RootList[i]);
    }

    /// <summary>Sets a view's size along an axis while it is being arranged.</summary>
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
        // A fitter wants to know what the layout beside it has found out.
        foreach (var component in node.ComponentList)
            if (component is Layout { IsWorking: true } layout) layout.Measure(axis);
        foreach (var component in node.ComponentList)
            if (component is Fitter { IsWorking: true } fitter) fitter.FitInside(axis);
    }

    static void Place(Node node)
    {
        if (!node.NeedsLayout || !node.IsActive) return;
        if (node.HasBox)
        {
            foreach (var component in node.ComponentList)
                if (component is Fitter { IsWorking: true } fitter) fitter.FitOutside(axis);
            foreach (var component in node.ComponentList)
                if (component is Layout { IsWorking: true } layout) layout.Place(axis);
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
    /// <summary>Something here or below has changed. Where this is set, it is set on all parents too.</summary>
    internal bool NeedsLayout { get; set; }

    /// <summary>Something that a layout looks at has changed here.</summary>
    public void MarkLayout()
    {
        for (var node = this; node is { NeedsLayout: false }; node = node.Parent) node.NeedsLayout = true;
    }
}
