namespace Verdanova.Engine;

/// <summary>How a surface is drawn: a shader by name, with named numbers, colours and textures. Unknown names are ignored.</summary>
public sealed class Material(string shader)
{
    public string Shader { get; } = shader;

    public Material Copy() => new(Shader);
}
