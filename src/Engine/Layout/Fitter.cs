using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A component that sets the size of its own view.</summary>
public abstract class Fitter : LayoutComponent
{
    /// <summary>Sets the size if it depends on the view itself or its contents. The parent's size isn't known yet.</summary>
    internal virtual void FitToContent(Axis axis) { }

    /// <summary>Sets the size if it depends on the parent's size, which is known now.</summary>
    internal virtual void FitToParent(Axis axis) { }
}

/// <summary>A component that gives its view the preferred size of its text, image or layout.</summary>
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

/// <summary>A component that keeps the aspect ratio of its view. Changes to its properties resize the view immediately.</summary>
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

    // Needed in every mode: the parent may have changed the width or height that controls the other.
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

        // Two sizes have the right ratio and share a side with the parent: the smaller one fits inside it, and the larger one
        // covers it.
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

    /// <summary>Makes sure that the view is laid out again when the parent is resized. Only stretched views are.</summary>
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
