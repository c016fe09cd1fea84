using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// How a surface is drawn: a shader by name, with named numbers, colours and textures. Names that the shader does not know
/// change nothing; names that were never set are 0 and black. The same material serves a view on a canvas and a ball on the stage.
/// </summary>
public sealed class Material(string shader)
{
    sealed class Value
    {
        public Vector4 Number;
        public Texture? Texture;
        public Vector2 Offset;
        public Vector2 Scale = Vector2.One;
        public TextureSampler? Reader;
        public TextureBaker? Layer;
    }

    /// <summary>What <see cref="Texture"/> is called in shaders.</summary>
    const string MainTexture = "Texture";

    readonly Dictionary<string, Value> values = [];
    SKShader? onRectangle;
    Vector2 rectangle;
    int rectangleState;

    public string Shader { get; } = shader;

    /// <summary>The main texture.</summary>
    public Texture? Texture
    {
        get => GetTexture(MainTexture);
        set => Set(MainTexture, value);
    }

    /// <summary>Whoever draws with a material owns a copy, which can change without the others.</summary>
    public Material Copy()
    {
        var copy = new Material(Shader);
        foreach (var (name, value) in values)
            copy.values[name] = new Value { Number = value.Number, Texture = value.Texture, Offset = value.Offset, Scale = value.Scale };
        return copy;
    }

    /// <summary>Puts a copy of another one in the place of somebody's own.</summary>
    internal static void Replace(ref Material? own, Material? other)
    {
        own?.ReleaseResources();
        own = other?.Copy();
    }

    /// <summary>
    /// What showed it has gone: all that was painted for it is given back. The garbage collector would come late, as it can't tell
    /// how large that is, and on a thread of its own, to which a graphics processor doesn't listen.
    /// </summary>
    public void ReleaseResources()
    {
        onRectangle?.Dispose();
        onRectangle = null;
        foreach (var value in values.Values)
        {
            value.Layer?.ReleaseResources();
            value.Reader?.ReleaseResources();
        }
    }

    public void Set(string name, float value) => At(name).Number = new Vector4(value, 0, 0, 0);
    public void Set(string name, Vector3 value) => At(name).Number = new Vector4(value, 0);
    public void Set(string name, Color value) => At(name).Number = new Vector4(value.R, value.G, value.B, value.A);
    public void Set(string name, Texture? value) => At(name).Texture = value;

    /// <summary>Moves a texture over the surface, in fractions of its size. It repeats in all directions.</summary>
    public void SetOffset(string name, Vector2 value) => At(name).Offset = value;

    /// <summary>How often a texture repeats over the surface.</summary>
    public void SetScale(string name, Vector2 value) => At(name).Scale = value;

    public float GetNumber(string name) => values.GetValueOrDefault(name)?.Number.X ?? 0;
    public Texture? GetTexture(string name) => values.GetValueOrDefault(name)?.Texture;

    /// <summary>
    /// The shader for a view of this size, with (0, 0) at its upper left corner; kept until something changes. None when the
    /// shader is missing or broken: then nothing is to be drawn.
    /// </summary>
    /// <param name="canvas">Where it will be drawn, with the view's own matrix, if layers may be painted ahead for that.</param>
    public SKShader? ToShader(Vector2 size, SKCanvas? canvas = null)
    {
        if (Shaders.ForRectangle(Shader) is not { } program) return null;
        var state = StateFor(program);
        // A layer is another one with every band that it gets.
        var isChanging = canvas != null && program.HasBakedTextures;
        if (onRectangle != null && size == rectangle && state == rectangleState && !isChanging) return onRectangle;
        (rectangle, rectangleState) = (size, state);
        program.Set("toLight", Vector3.UnitZ);
        program.Set("toGlint", Vector3.UnitZ);
        program.Set("lightColor", Vector3.One);
        onRectangle?.Dispose();
        var width = size.X * (isChanging ? canvas!.TotalMatrix.ScaleX : Screen.Width / 720f);
        return onRectangle = Fill(program, width, canvas).Make(new SKMatrix(size.X, 0, 0, 0, -size.Y, size.Y, 0, 0, 1));
    }

    /// <summary>Gives a shader all values that it asks for.</summary>
    /// <param name="width">The pixels that the width of a texture will cover.</param>
    /// <param name="canvas">Where it will be drawn, if layers may be painted ahead for that.</param>
    internal ShaderProgram Fill(ShaderProgram program, float width, SKCanvas? canvas)
    {
        foreach (var (name, size) in program.Numbers)
            program.Set(name, values.TryGetValue(name, out var value) ? value.Number : Vector4.Zero, size);
        foreach (var name in program.Textures)
            if (program.GetBakedTexture(name) is { } layer)
            {
                var painter = At(name).Layer ??= new TextureBaker(layer, this);
                program.Set(name, painter.Read(width, canvas));
            }
            else if (values.TryGetValue(name, out var value) && value.Texture != null)
                program.Set(name, (value.Reader ??= new TextureSampler()).Read(value.Texture.ImageFor(width * value.Scale.X), value.Offset, value.Scale));
        return program;
    }

    /// <summary>Whether a shader reads textures, and there is none of them, nor anything to make its layers of.</summary>
    internal bool HasNoTexturesFor(ShaderProgram program)
    {
        foreach (var name in program.Textures)
            if (program.GetBakedTexture(name) is { } layer
                ? Shaders.ForRectangle(layer.Shader) is { } painter && !HasNoTexturesFor(painter)
                : GetTexture(name) != null) return false;
        return program.Textures.Length > 0;
    }

    /// <summary>A number that changes with all that a shader asks for.</summary>
    internal int StateFor(ShaderProgram program)
    {
        var state = new HashCode();
        foreach (var (name, _) in program.Numbers)
            if (values.TryGetValue(name, out var value)) state.Add(value.Number);
        foreach (var name in program.Textures)
            if (program.GetBakedTexture(name) is { } layer) state.Add(Shaders.ForRectangle(layer.Shader) is { } painter ? StateFor(painter) : 0);
            else if (values.TryGetValue(name, out var value)) state.Add((value.Texture, value.Texture?.Version, value.Offset, value.Scale));
        return state.ToHashCode();
    }

    Value At(string name)
    {
        if (!values.TryGetValue(name, out var value)) values[name] = value = new Value();
        return value;
    }
}
