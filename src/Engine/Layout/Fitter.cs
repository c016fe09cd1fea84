using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A component that sets the size of its own view.</summary>
public abstract class Fitter : LayoutPart
{
    /// <summary>Sets the sizes that depend on the view itself or its contents.</summary>
    internal virtual void FitToContent(int axis) { }

    /// <summary>Sets the sizes that depend on the parent's size.</summary>
    internal virtual void FitToParent(int axis) { }
}

/// <summary>A component that gives its view the preferred size of its text, image or layout.</summary>
public sealed class ContentFitter : Fitter
{
    public bool FitsWidth { get; set => Set(ref field, value); }
    public bool FitsHeight { get; set => Set(ref field, value); }

    internal override void FitToContent(int axis)
    {
        if (!(axis == 0 ? FitsWidth : FitsHeight)) return;
        var size = SizeRequest.Of(Node, axis).Preferred;
        if (size >= 0) Layouts.Resize(Node, axis, size);
    }
}

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

/// <summary>A component that keeps the aspect ratio of its view. Changes to its properties resize the view immediately.</summary>
public sealed class AspectFitter : Fitter
{
    public AspectMode Mode { get; set => SetNow(ref field, value); }

    /// <summary>The width divided by the height.</summary>
    public float Ratio { get; set => SetNow(ref field, value); } = 1;

    internal override void FitToContent(int axis)
    {
        var size = Node.Box.Size;
        if (Mode == AspectMode.HeightControlsWidth) Layouts.Resize(Node, 0, size.Y * Ratio);
        if (Mode == AspectMode.WidthControlsHeight) Layouts.Resize(Node, 1, size.X / Ratio);
    }

    internal override void FitToParent(int axis)
    {
        if (Mode < AspectMode.FitInParent)
        {
            FitToContent(axis); // the parent may have changed the size that the other one depends on
            return;
        }
        if (Node.Parent is not { HasBox: true } parent) return;
        // Stretches the view, because only stretched views are laid out again when the parent's size changes.
        if (Node.Box.AnchorMin != Vector2.Zero || Node.Box.AnchorMax != Vector2.One) Node.Box.Fill();
        var room = parent.Box.Size;
        var widthCounts = (room.X < room.Y * Ratio) == (Mode == AspectMode.FitInParent);
        Layouts.Resize(Node, 0, widthCounts ? room.X : room.Y * Ratio);
        Layouts.Resize(Node, 1, widthCounts ? room.X / Ratio : room.Y);
    }

    protected override void OnCreate() => FitToParent(0);

    void SetNow<T>(ref T field, T value)
    {
        Set(ref field, value);
        if (Node != null) FitToParent(0);
    }
}
