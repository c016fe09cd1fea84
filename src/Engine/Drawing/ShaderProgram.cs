using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>A shader that is compiled for one kind of surface, such as a sphere, and the values that are passed to it.</summary>
sealed partial class ShaderProgram(SKRuntimeEffect effect, string source, BakedTexture[] layers)
{
    readonly SKRuntimeEffectUniforms uniforms = new(effect);
    readonly SKRuntimeEffectChildren children = new(effect);

    /// <summary>The numbers that the shader reads from the material: their names, and how many floats each of them has.</summary>
    public (string Name, int Size)[] Numbers { get; } = FindNumbers(effect, source);

    public string[] Textures { get; } = [.. effect.Children];

    public bool HasBakedTextures => layers.Length > 0;

    public BakedTexture? GetBakedTexture(string texture)
    {
        foreach (var layer in layers)
        {
            if (layer.Name == texture) return layer;
        }
        return null;
    }

    public void Set(string name, float value) => uniforms[name] = value;

    public void Set(string name, Vector3 value) => Set(name, new Vector4(value, 0), 3);

    public void Set(string name, Vector4 value, int size)
    {
        if (size == 1)
            Set(name, value.X);
        else
            uniforms[name] = MemoryMarshal.CreateReadOnlySpan(ref value.X, size);
    }

    /// <summary>Sets a matrix, which is given by its columns.</summary>
    public void Set(string name, Vector3 x, Vector3 y, Vector3 z)
    {
        ReadOnlySpan<float> numbers = [x.X, x.Y, x.Z, y.X, y.Y, y.Z, z.X, z.Y, z.Z];
        uniforms[name] = numbers;
    }

    public void Set(string name, SKShader? texture) => children[name] = texture;

    public SKShader CreateShader(SKMatrix transform)
    {
        var shader = effect.ToShader(uniforms, children, transform);
        children.Reset(); // otherwise, textures that nothing else uses would stay in memory
        return shader;
    }

    static (string Name, int Size)[] FindNumbers(SKRuntimeEffect effect, string source)
    {
        var numbers = new List<(string Name, int Size)>();
        foreach (Match declaration in Declarations().Matches(source))
        {
            var digit = declaration.Groups["size"].Value;
            var size = digit == "" ? 1 : int.Parse(digit);
            foreach (var name in declaration.Groups["names"].Value.Split(',', StringSplitOptions.TrimEntries))
            {
                if (effect.Uniforms.Contains(name))
                    numbers.Add((name, size));
            }
        }
        return [.. numbers];
    }

    /// <summary>Matches declarations such as "uniform half4 Tint, Glow;".</summary>
    [GeneratedRegex(@"\buniform\s+(?:float|half)(?<size>[234]?)\s+(?<names>[\w\s,]+);")]
    private static partial Regex Declarations();
}
