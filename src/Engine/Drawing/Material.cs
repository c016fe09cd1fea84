using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// How a surface is drawn: a shader by name, with named numbers, colours and textures. Names that the shader does not know
/// change nothing; names that were never set are 0 and black. The same material serves a view on a canvas and a sphere.
/// </summary>
public sealed class Material(string shader)
{
    struct Value()
    {
        public Vector4 Number;
        public Texture? Texture;
        public Vector2 Offset;
        public Vector2 Scale = Vector2.One;
    }

    /// <summary>What <see cref="Texture"/> is called in shaders.</summary>
    const string MainTexture = "Texture";

    readonly Dictionary<string, Value> values = [];
    SKShader? onRectangle;
    Vector2 rectangle;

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
        foreach (var (name, value) in values) copy.values[name] = value;
        return copy;
    }

    public void Set(string name, float value) => At(name).Number = new Vector4(value, 0, 0, 0);
    public void Set(string name, Vector3 value) => At(name).Number = new Vector4(value, 0);
    public void Set(string name, Color value) => At(name).Number = new Vector4(value.R, value.G, value.B, value.A);
    public void Set(string name, Texture? value) => At(name).Texture = value;

    /// <summary>Moves a texture over the surface, in fractions of its size. It repeats in all directions.</summary>
    public void SetOffset(string name, Vector2 value) => At(name).Offset = value;

    /// <summary>How often a texture repeats over the surface.</summary>
    public void SetScale(string name, Vector2 value) => At(name).Scale = value;

    public float GetNumber(string name) => values.GetValueOrDefault(name).Number.X;
    public Texture? GetTexture(string name) => values.GetValueOrDefault(name).Texture;
    public Vector2 GetOffset(string name) => values.GetValueOrDefault(name).Offset;

    public Color GetColor(string name)
    {
        var number = values.GetValueOrDefault(name).Number;
        return new Color(number.X, number.Y, number.Z, number.W);
    }

    /// <summary>
    /// The shader for a view of this size, with (0, 0) at its upper left corner; kept until something changes. None when the
    /// shader is missing or broken: then nothing is to be drawn.
    /// </summary>
    public SKShader? OnRectangle(Vector2 size)
    {
        if (onRectangle != null && size == rectangle) return onRectangle;
        rectangle = size;
        return onRectangle = null;
    }

    ref Value At(string name)
    {
        onRectangle = null;
        ref var value = ref CollectionsMarshal.GetValueRefOrAddDefault(values, name, out var exists);
        if (!exists) value = new Value();
        return ref value!;
    }
}
