namespace Verdanova.World;

public static partial class GraphicExtensions
{
    /// <summary>
    /// Returns a rectangular part of a texture. A rectangle that extends beyond an edge is moved inside. A negative Y counts as
    /// positive.
    /// </summary>
    public static Texture cropAtRect(this Texture texture, Rect rect) => texture.Crop(
        (int)MathF.Floor(rect.X), (int)MathF.Floor(MathF.Abs(rect.Y)), (int)MathF.Floor(rect.Width),
        (int)MathF.Floor(rect.Height));
}
