using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A component that sets the size of its own view.</summary>
public abstract class Fitter : LayoutComponent
{
    /// <summary>
    /// Sets the size of the view if it depends on the view itself or its content. Called before the parent's size is known.
    /// </summary>
    internal virtual void FitToContent(Axis axis) { }

    /// <summary>Sets the size of the view if it depends on the parent's size. Called once the parent's size is known.</summary>
    internal virtual void FitToParent(Axis axis) { }
}

/// <summary>A component that resizes its view to the preferred size of the view's text, image, or layout.</summary>
public sealed class ContentFitter : Fitter
{
    public bool FitsWidth { get; set => Set(ref field, value); }
    public bool FitsHeight { get; set => Set(ref field, value); }

    internal override void FitToContent(Axis axis)
    {
        var isFitted = axis == Axis.Horizontal ? FitsWidth : FitsHeight;
        if (!isFitted) return;

        var request = SizeRequest.FromComponentsOf(Node, axis);
        if (request.HasPreference)
            LayoutEngine.Resize(Node, axis, request.Preferred);
    }
}

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

/// <summary>A component that gives its view a fixed aspect ratio. Changing a property resizes the view immediately.</summary>
public sealed class AspectFitter : Fitter
{
    public AspectMode Mode { get; set => SetAndFit(ref field, value); }

    /// <summary>The width divided by the height.</summary>
    public float Ratio { get; set => SetAndFit(ref field, value); } = 1;

    internal override void FitToContent(Axis axis)
    {
        var dependsOnParent = Mode is AspectMode.FitInParent or AspectMode.EnvelopeParent;
        if (!dependsOnParent)
            Fit();
    }

    // Fits the view in every mode, because the parent's layout may have resized it and changed its aspect ratio.
    internal override void FitToParent(Axis axis) => Fit();

    protected override void OnCreate() => Fit();

    void Fit()
    {
        var size = Node.Box.Size;
        switch (Mode)
        {
            case AspectMode.WidthControlsHeight:
                LayoutEngine.Resize(Node, Axis.Vertical, size.X / Ratio);
                break;
            case AspectMode.HeightControlsWidth:
                LayoutEngine.Resize(Node, Axis.Horizontal, size.Y * Ratio);
                break;
            case AspectMode.FitInParent or AspectMode.EnvelopeParent:
                FitOrEnvelopeParent();
                break;
        }
    }

    void FitOrEnvelopeParent()
    {
        if (Node.Parent is not { HasBox: true } parent) return;

        AnchorToAllEdges();

        // Two sizes have the right aspect ratio and match the parent's width or height. The smaller one fits inside the parent,
        // and the larger one covers it.
        var parentSize = parent.Box.Size;
        var sizeWithSameWidth = new Vector2(parentSize.X, parentSize.X / Ratio);
        var sizeWithSameHeight = new Vector2(parentSize.Y * Ratio, parentSize.Y);
        var (smaller, larger) = sizeWithSameWidth.X < sizeWithSameHeight.X
            ? (sizeWithSameWidth, sizeWithSameHeight)
            : (sizeWithSameHeight, sizeWithSameWidth);

        var size = Mode == AspectMode.FitInParent ? smaller : larger;
        LayoutEngine.Resize(Node, Axis.Horizontal, size.X);
        LayoutEngine.Resize(Node, Axis.Vertical, size.Y);
    }

    /// <summary>
    /// Anchors the view to all edges of its parent, because only stretched views are laid out again when the parent is resized.
    /// </summary>
    void AnchorToAllEdges()
    {
        var box = Node.Box;
        var isAnchored = box.AnchorMin == Corner.LowerLeft && box.AnchorMax == Corner.UpperRight;
        if (!isAnchored)
            box.Fill();
    }

    void SetAndFit<T>(ref T field, T value)
    {
        Set(ref field, value);
        if (Node != null)
            Fit();
    }
}
