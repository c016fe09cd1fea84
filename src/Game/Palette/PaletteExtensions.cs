using System.Numerics;

namespace Verdanova.Game;

/// <summary>Edges and sizes of views that are placed from the parent's lower left corner, y upwards.</summary>
public static class PaletteExtensions
{
    public static float Bottom(this Node view) => view.Box.Position.Y;
    public static Vector2 Center(this Node view) => view.Box.Position + view.Box.SizeDelta / 2;

    public static void SetBottom(this Node view, float bottom) => view.Box.Position = new(view.Box.Position.X, bottom);
    public static void SetCenter(this Node view, Vector2 center) => view.Box.Position = center - view.Box.SizeDelta / 2;
}
