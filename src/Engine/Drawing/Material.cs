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
        public TextureReader? Reader;
        public LayerPainter? Layer;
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
    public Vector2 GetOffset(string name) => values.GetValueOrDefault(name)?.Offset ?? Vector2.Zero;

    public Color GetColor(string name)
    {
        var number = values.GetValueOrDefault(name)?.Number ?? Vector4.Zero;
        return new Color(number.X, number.Y, number.Z, number.W);
    }

    /// <summary>
    /// The shader for a view of this size, with (0, 0) at its upper left corner; kept until something changes. None when the
    /// shader is missing or broken: then nothing is to be drawn.
    /// </summary>
    public SKShader? OnRectangle(Vector2 size)
    {
        if (Shaders.ForRectangle(Shader) is not { } program) return null;
        var state = StateFor(program);
        if (onRectangle != null && size == rectangle && state == rectangleState) return onRectangle;
        (rectangle, rectangleState) = (size, state);
        program.Set("toLight", Vector3.UnitZ);
        program.Set("toGlint", Vector3.UnitZ);
        program.Set("lightColor", Vector3.One);
        var pixels = size.X * Screen.Width / 720;
        onRectangle?.Dispose();
        return onRectangle = Fill(program, pixels, null).Make(new SKMatrix(size.X, 0, 0, 0, -size.Y, size.Y, 0, 0, 1));
    }

    /// <summary>Gives a shader all values that it asks for.</summary>
    /// <param name="width">The pixels that the width of a texture will cover.</param>
    /// <param name="canvas">Where it will be drawn, if layers may be painted ahead for that.</param>
    internal ShaderProgram Fill(ShaderProgram program, float width, SKCanvas? canvas)
    {
        foreach (var (name, size) in program.Numbers)
            program.Set(name, values.TryGetValue(name, out var value) ? value.Number : Vector4.Zero, size);
        foreach (var name in program.Textures)
            if (program.LayerOf(name) is { } layer)
            {
                var painter = At(name).Layer ??= new LayerPainter(layer, this);
                program.Set(name, painter.Read(width, canvas));
            }
            else if (values.TryGetValue(name, out var value) && value.Texture != null)
                program.Set(name, (value.Reader ??= new TextureReader()).Read(value.Texture.ImageFor(width * value.Scale.X), value.Offset, value.Scale));
        return program;
    }

    /// <summary>A number that changes with all that a shader asks for.</summary>
    internal int StateFor(ShaderProgram program)
    {
        var state = new HashCode();
        foreach (var (name, _) in program.Numbers)
            if (values.TryGetValue(name, out var value)) state.Add(value.Number);
        foreach (var name in program.Textures)
            if (values.TryGetValue(name, out var value)) state.Add((value.Texture, value.Texture?.Version, value.Offset, value.Scale));
        return state.ToHashCode();
    }

    Value At(string name)
    {
        if (!values.TryGetValue(name, out var value)) values[name] = value = new Value();
        return value;
    }
}

/// <summary>Lets a shader read an image by fractions of its size, from its lower left corner; kept while nothing changes.</summary>
sealed class TextureReader
{
    SKShader? reader;
    SKImage? image;
    Vector2 offset, scale;

    public SKShader Read(SKImage source, Vector2 newOffset, Vector2 newScale)
    {
        if (reader != null && source == image && newOffset == offset && newScale == scale) return reader;
        (image, offset, scale) = (source, newOffset, newScale);
        var shift = new Vector2(offset.X - MathF.Floor(offset.X), offset.Y - MathF.Floor(offset.Y));
        var place = new SKMatrix(
            1 / (source.Width * scale.X), 0, -shift.X / scale.X,
            0, -1 / (source.Height * scale.Y), (1 - shift.Y) / scale.Y,
            0, 0, 1);
        // What covers a ball once must not mix the colours of its poles.
        var upwards = shift.Y == 0 && scale.Y == 1 ? SKShaderTileMode.Clamp : SKShaderTileMode.Repeat;
        reader?.Dispose();
        return reader = source.ToRawShader(SKShaderTileMode.Repeat, upwards, new SKSamplingOptions(SKFilterMode.Linear), place);
    }
}

/// <summary>Paints a layer of a material: at once when there is none yet, then a band in every frame while values change.</summary>
sealed class LayerPainter(Layer layer, Material material)
{
    const int PixelsInAFrame = 1 << 17;

    readonly TextureReader reader = new();
    GRRecordingContext? context;
    SKSurface? shown, next;
    SKImage? image;
    SKShader? brush;
    int shownState, nextState, rows;

    /// <summary>None when the layer's shader is broken.</summary>
    public SKShader? Read(float width, SKCanvas? canvas)
    {
        if (Shaders.ForRectangle(layer.Shader) is not { } program) return null;
        // Without a graphics processor it costs less to work out only the points that are seen.
        if (canvas?.Context is not { } here) return material.Fill(program, width, null).Make(SKMatrix.Identity);
        if (here != context) Forget(here);

        var size = Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)width), Math.Min(256, layer.Width), layer.Width);
        var state = HashCode.Combine(material.StateFor(program), size);
        if (brush == null && (shown == null || state != shownState)) Begin(program, size, state);
        if (brush != null) Continue();
        return reader.Read(image!, Vector2.Zero, Vector2.One);
    }

    void Begin(ShaderProgram program, int width, int state)
    {
        var height = Math.Max(1, width * layer.Height / layer.Width);
        if (next?.Canvas.DeviceClipBounds.Width != width)
        {
            next?.Dispose();
            next = SKSurface.Create(context!, false, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        }
        brush = material.Fill(program, width, null).Make(SKMatrix.Identity);
        nextState = state;
        rows = 0;
    }

    void Continue()
    {
        var canvas = next!.Canvas;
        var (width, height) = (canvas.DeviceClipBounds.Width, canvas.DeviceClipBounds.Height);
        var end = shown == null ? height : Math.Min(height, rows + PixelsInAFrame / width);
        using var paint = new SKPaint { Shader = brush, BlendMode = SKBlendMode.Src };
        canvas.SetMatrix(new SKMatrix(width, 0, 0, 0, -height, height, 0, 0, 1));
        canvas.DrawRect(0, 1 - end / (float)height, 1, (end - rows) / (float)height, paint);
        rows = end;
        if (rows < height) return;

        brush!.Dispose();
        brush = null;
        image?.Dispose();
        (shown, next) = (next, shown);
        image = shown!.Snapshot();
        shownState = nextState;
    }

    /// <summary>The graphics processor has lost all it had, or it is another one.</summary>
    void Forget(GRRecordingContext here)
    {
        context = here;
        shown?.Dispose();
        next?.Dispose();
        brush?.Dispose();
        shown = next = null;
        brush = null;
    }
}
