using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Defines how a surface is drawn: by a shader with named numbers, colors, and textures. Names that the shader doesn't know are
/// ignored. Numbers that were never set are 0, and colors and textures are black. The same material can be used for a view on a
/// canvas and for a sphere on the stage.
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

    /// <summary>The name of <see cref="Texture"/> in shaders.</summary>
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

    /// <summary>Returns a copy that can be changed without affecting the original.</summary>
    public Material Copy()
    {
        var copy = new Material(Shader);
        foreach (var (name, value) in values)
            copy.values[name] = new Value
            {
                Number = value.Number,
                Texture = value.Texture,
                Offset = value.Offset,
                Scale = value.Scale,
            };
        return copy;
    }

    /// <summary>Replaces a component's own material with a copy of another one.</summary>
    internal static void Replace(ref Material? own, Material? other)
    {
        own?.ReleaseResources();
        own = other?.Copy();
    }

    /// <summary>
    /// Releases everything that was painted for the material. Must be called when the material is no longer shown. The garbage
    /// collector would do this too late, because it doesn't know how much memory is in use, and on its own thread, where GPU
    /// resources can't be released.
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

    /// <summary>
    /// Moves a texture across the surface, in fractions of the texture's size. The texture repeats in all directions.
    /// </summary>
    public void SetOffset(string name, Vector2 value) => At(name).Offset = value;

    /// <summary>Sets how many times a texture repeats across the surface.</summary>
    public void SetScale(string name, Vector2 value) => At(name).Scale = value;

    public float GetNumber(string name) => values.GetValueOrDefault(name)?.Number.X ?? 0;
    public Texture? GetTexture(string name) => values.GetValueOrDefault(name)?.Texture;

    /// <summary>
    /// Returns the shader for a view of a given size, with (0, 0) at the view's upper-left corner. Null if the shader is missing
    /// or broken, in which case nothing should be drawn. The material keeps the result until something changes, so callers must
    /// not dispose it.
    /// </summary>
    /// <param name="canvas">
    /// The canvas to draw on, in the coordinates of the view. Baked textures are only painted in advance if a canvas is given.
    /// </param>
    public SKShader? ToShader(Vector2 size, SKCanvas? canvas = null)
    {
        if (Shaders.ForRectangle(Shader) is not { } program) return null;
        var state = StateFor(program);
        // Baked textures are painted a little further with every call to Fill, so the last result can't be used again.
        var isChanging = canvas != null && program.HasBakedTextures;
        if (onRectangle != null && size == rectangle && state == rectangleState && !isChanging) return onRectangle;
        rectangle = size;
        rectangleState = state;
        program.Set("toLight", Vector3.UnitZ);
        program.Set("toGlint", Vector3.UnitZ);
        program.Set("lightColor", Vector3.One);
        onRectangle?.Dispose();
        var width = size.X * (isChanging ? canvas!.TotalMatrix.ScaleX : Screen.Width / 720f);
        return onRectangle = Fill(program, width, canvas).Make(new SKMatrix(size.X, 0, 0, 0, -size.Y, size.Y, 0, 0, 1));
    }

    /// <summary>Sets everything that a shader reads from the material, and returns the shader.</summary>
    /// <param name="width">The width of a texture on the screen, in pixels.</param>
    /// <param name="canvas">The canvas to draw on. Baked textures are only painted in advance if a canvas is given.</param>
    internal ShaderProgram Fill(ShaderProgram program, float width, SKCanvas? canvas)
    {
        foreach (var (name, size) in program.Numbers)
            program.Set(name, values.TryGetValue(name, out var value) ? value.Number : Vector4.Zero, size);
        foreach (var name in program.Textures)
        {
            if (program.GetBakedTexture(name) is { } layer)
            {
                var painter = At(name).Layer ??= new TextureBaker(layer, this);
                program.Set(name, painter.Read(width, canvas));
            }
            else if (values.TryGetValue(name, out var value) && value.Texture != null)
            {
                program.Set(name,
                    (value.Reader ??= new TextureSampler()).Read(value.Texture.ImageFor(width * value.Scale.X), value.Offset,
                    value.Scale));
            }
        }
        return program;
    }

    /// <summary>
    /// Returns whether a shader reads textures, but the material has none of them. A baked texture counts if it can be painted.
    /// </summary>
    internal bool HasNoTexturesFor(ShaderProgram program)
    {
        foreach (var name in program.Textures)
        {
            if (program.GetBakedTexture(name) is { } layer
                ? Shaders.ForRectangle(layer.Shader) is { } painter && !HasNoTexturesFor(painter)
                : GetTexture(name) != null)
                return false;
        }
        return program.Textures.Length > 0;
    }

    /// <summary>Returns a number that changes whenever anything changes that a shader reads from the material.</summary>
    internal int StateFor(ShaderProgram program)
    {
        var state = new HashCode();
        foreach (var (name, _) in program.Numbers)
        {
            if (values.TryGetValue(name, out var value))
                state.Add(value.Number);
        }
        foreach (var name in program.Textures)
        {
            if (program.GetBakedTexture(name) is { } layer)
                state.Add(Shaders.ForRectangle(layer.Shader) is { } painter ? StateFor(painter) : 0);
            else if (values.TryGetValue(name, out var value))
                state.Add((value.Texture, value.Texture?.Version, value.Offset, value.Scale));
        }
        return state.ToHashCode();
    }

    Value At(string name)
    {
        if (!values.TryGetValue(name, out var value))
            values[name] = value = new Value();
        return value;
    }
}
