using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Draws the whole picture: the stage, then the canvases in the order of their objects.</summary>
public static class Painter
{
    static Painter() => NativeHeap.Keep(megabytes: 64);

    /// <summary>Fills the canvas' clip, with the picture's upper left corner where its matrix has the origin.</summary>
    public static void Paint(SKCanvas canvas)
    {
        var corner = canvas.TotalMatrix;
        canvas.Clear(SKColors.Black);
        Stage.Paint(canvas);
        foreach (var root in Scenes.RootList)
            if (root.IsActive && root.Get<Canvas>() != null) Paint(canvas, root, 1, corner);
        canvas.SetMatrix(corner);
    }

    static void Paint(SKCanvas canvas, Node node, float opacity, SKMatrix corner)
    {
        if (!node.IsActive || !node.HasBox) return;
        if (node.Get<CanvasGroup>() is { } group) opacity *= group.Alpha;
        if (opacity <= 0) return;
        foreach (var component in node.Components)
            if (component is Graphic { IsWorking: true } graphic)
            {
                canvas.SetMatrix(corner.PreConcat(ToPixels(node)));
                graphic.Paint(canvas, node.Box.Size, opacity * graphic.Alpha);
            }
        foreach (var child in node.Children) Paint(canvas, child, opacity, corner);
    }

    /// <summary>From a view's own units, y downwards from its upper left corner, to pixels of the picture, y downwards.</summary>
    internal static SKMatrix ToPixels(Node node)
    {
        var world = node.ToWorld;
        var rect = node.Box.Rect;
        var corner = Vector3.Transform(new Vector3(rect.X, rect.Top, 0), world);
        return new SKMatrix(world.M11, -world.M21, corner.X, -world.M12, world.M22, Screen.Height - corner.Y, 0, 0, 1);
    }
}
