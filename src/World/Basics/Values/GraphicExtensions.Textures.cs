namespace Verdanova.World;

public static partial class GraphicExtensions
{
    /// <summary>
    /// The pixels of a block. Where it would reach over an edge of the picture it is moved inside; below the bottom it is taken
    /// from as far above it.
    /// </summary>
    public static Texture cropAtRect(this Texture texture, Rect rect) => texture.Crop(
        (int)MathF.Floor(rect.X), (int)MathF.Floor(MathF.Abs(rect.Y)), (int)MathF.Floor(rect.Width), (int)MathF.Floor(rect.Height));
}
