using System.Numerics;

namespace Verdanova.Engine;

/// <summary>Sets the size of its own view.</summary>
public abstract class Fitter : LayoutPart
{
    /// <summary>Sizes that follow from the view itself and what it holds.</summary>
    internal virtual void FitInside(int axis) { }

    /// <summary>Sizes that follow from the parent's.</summary>
    internal virtual void FitOutside(int axis) { }
}

/// <summary>Makes a view as large as its text, picture or layout wishes.</summary>
public sealed class ContentFitter : Fitter
{
    public bool FitsWidth { get; set => Set(ref field, value); }
    public bool FitsHeight { get; set => Set(ref field, value); }

    internal override void FitInside(int axis)
    {
        if (!(axis == 0 ? FitsWidth : FitsHeight)) return;
        var size = Wish.Of(Node, axis).Preferred;
        if (size >= 0) Layouts.Resize(Node, axis, size);
    }
}

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

/// <summary>Keeps the proportions of a view. What is set counts at once.</summary>
public sealed class AspectFitter : Fitter
{
    public AspectMode Mode { get; set => SetNow(ref field, value); }

    /// <summary>Width by height.</summary>
    public float Ratio { get; set => SetNow(ref field, value); } = 1;

    internal override void FitInside(int axis)
    {
        var size = Node.Box.Size;
        if (Mode == AspectMode.HeightControlsWidth) Layouts.Resize(Node, 0, size.Y * Ratio);
        if (Mode == AspectMode.WidthControlsHeight) Layouts.Resize(Node, 1, size.X / Ratio);
    }

    internal override void FitOutside(int axis)
    {
        if (Mode < AspectMode.FitInParent)
        {
            FitInside(axis); // the parent may have set the size that the other one follows
            return;
        }
        if (Node.Parent is not { HasBox: true } parent) return;
        // Stretched views hear of the parent's changes.
        if (Node.Box.AnchorMin != Vector2.Zero || Node.Box.AnchorMax != Vector2.One) Node.Box.Fill();
        var room = parent.Box.Size;
        var widthCounts = (room.X < room.Y * Ratio) == (Mode == AspectMode.FitInParent);
        Layouts.Resize(Node, 0, widthCounts ? room.X : room.Y * Ratio);
        Layouts.Resize(Node, 1, widthCounts ? room.X / Ratio : room.Y);
    }

    protected override void OnCreate() => FitOutside(0);

    void SetNow<T>(ref T field, T value)
    {
        Set(ref field, value);
        if (Node != null) FitOutside(0);
    }
}
