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
        public TextureSampler? Sampler;
        public TextureBaker? Baker;
    }

    /// <summary>The name of <see cref="Texture"/> in shaders.</summary>
    const string MainTexture = "Texture";

    readonly Dictionary<string, Value> values = [];
    SKShader? rectangleShader;
    Vector2 rectangleSize;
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
        rectangleShader?.Dispose();
        rectangleShader = null;
        foreach (var value in values.Values)
        {
            value.Baker?.ReleaseResources();
            value.Sampler?.ReleaseResources();
        }
    }

    public void Set(string name, float value) => GetOrAddValue(name).Number = new Vector4(value, 0, 0, 0);
    public void Set(string name, Vector3 value) => GetOrAddValue(name).Number = new Vector4(value, 0);
    public void Set(string name, Color value) => GetOrAddValue(name).Number = new Vector4(value.R, value.G, value.B, value.A);
    public void Set(string name, Texture? value) => GetOrAddValue(name).Texture = value;

    /// <summary>
    /// Moves a texture across the surface, in fractions of the texture's size. The texture repeats in all directions.
    /// </summary>
    public void SetOffset(string name, Vector2 value) => GetOrAddValue(name).Offset = value;

    /// <summary>Sets how many times a texture repeats across the surface.</summary>
    public void SetScale(string name, Vector2 value) => GetOrAddValue(name).Scale = value;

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

        var state = GetState(program);
        // Baked textures are painted a little further with every call to ApplyTo, so the last result can't be used again.
        var isBaking = canvas != null && program.HasBakedTextures;
        if (rectangleShader != null && size == rectangleSize && state == rectangleState && !isBaking) return rectangleShader;

        rectangleSize = size;
        rectangleState = state;
        program.Set("toLight", Vector3.UnitZ);
        program.Set("toGlint", Vector3.UnitZ);
        program.Set("lightColor", Vector3.One);

        const float UsualScreenWidth = 720; // in units
        var pixelsPerUnit = isBaking ? canvas!.TotalMatrix.ScaleX : Screen.Width / UsualScreenWidth;
        var fromTextureCoordinates = new SKMatrix(size.X, 0, 0, 0, -size.Y, size.Y, 0, 0, 1);
        rectangleShader?.Dispose();
        rectangleShader = ApplyTo(program, size.X * pixelsPerUnit, canvas).CreateShader(fromTextureCoordinates);
        return rectangleShader;
    }

    /// <summary>Sets everything that a shader reads from the material, and returns the shader.</summary>
    /// <param name="width">The width of a texture on the screen, in pixels.</param>
    /// <param name="canvas">The canvas to draw on. Baked textures are only painted in advance if a canvas is given.</param>
    internal ShaderProgram ApplyTo(ShaderProgram program, float width, SKCanvas? canvas)
    {
        foreach (var (name, size) in program.Numbers)
            program.Set(name, values.TryGetValue(name, out var value) ? value.Number : Vector4.Zero, size);

        foreach (var name in program.Textures)
        {
            if (program.GetBakedTexture(name) is { } bakedTexture)
            {
                var value = GetOrAddValue(name);
                value.Baker ??= new TextureBaker(bakedTexture, this);
                program.Set(name, value.Baker.PrepareShader(width, canvas));
            }
            else if (values.TryGetValue(name, out var value) && value.Texture != null)
            {
                value.Sampler ??= new TextureSampler();
                var image = value.Texture.ImageFor(width * value.Scale.X);
                program.Set(name, value.Sampler.GetShader(image, value.Offset, value.Scale));
            }
        }

        return program;
    }

    /// <summary>
    /// Returns whether a shader reads textures, but the material has none of them. A baked texture counts if it can be painted.
    /// </summary>
    internal bool HasNoTexturesFor(ShaderProgram program)
    {
        if (program.Textures.Length == 0) return false;

        foreach (var name in program.Textures)
        {
            var isAvailable = program.GetBakedTexture(name) is { } bakedTexture
                ? CanBake(bakedTexture)
                : GetTexture(name) != null;
            if (isAvailable) return false;
        }
        return true;
    }

    bool CanBake(in BakedTexture texture) =>
        Shaders.ForRectangle(texture.Shader) is { } program && !HasNoTexturesFor(program);

    /// <summary>Returns a number that changes whenever anything changes that a shader reads from the material.</summary>
    internal int GetState(ShaderProgram program)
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
                state.Add(Shaders.ForRectangle(layer.Shader) is { } painter ? GetState(painter) : 0);
            else if (values.TryGetValue(name, out var value))
                state.Add((value.Texture, value.Texture?.Version, value.Offset, value.Scale));
        }
        return state.ToHashCode();
    }

    Value GetOrAddValue(string name)
    {
        if (!values.TryGetValue(name, out var value))
            values[name] = value = new Value();
        return value;
    }
}
