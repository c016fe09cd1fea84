namespace Verdanova.Engine;

/// <summary>
/// A texture that isn't set on a material, but painted by another shader from the values of the same material. It doesn't depend
/// on the light or the viewer. So it is painted in advance, and only painted again when the material changes.
/// </summary>
/// <param name="Name">The name of the texture in the shader that reads it.</param>
/// <param name="Shader">The name of the shader that paints the texture.</param>
/// <param name="Width">The maximum width in pixels. The texture is smaller while its surface is small on the screen.</param>
/// <param name="Detail">
/// The resolution relative to other textures. Thin lines need more than 1, because they would be broken otherwise.
/// </param>
/// <param name="IsCached">
/// Whether the texture is painted in advance. False for a texture that changes all the time. Such a texture is calculated for
/// every frame instead.
/// </param>
public readonly record struct BakedTexture(string Name, string Shader, int Width = 2048, int Height = 1024, float Detail = 1,
    bool IsCached = true);
