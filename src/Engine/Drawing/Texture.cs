using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A picture made of pixels that code can read and write: of four bytes each, or of one where only a level of grey is needed.
/// Row 0 is the bottom row; places outside count from the opposite edge.
/// </summary>
public sealed class Texture
{
    /// <summary>Of a picture in a file: a map of a whole globe is the largest that there is.</summary>
    const int MaxFileWidth = 4096, MaxFileHeight = 2048;

    // The top row comes first, as Skia wants it, in an array that never moves: Skia draws from it without a copy.
    readonly byte[] memory;
    readonly SKImageInfo info;
    // For shaders: the pixels as they are, then at half the width, a quarter... Who shows one keeps it.
    readonly List<WeakReference<SKImage>> mipmaps = [];
    SKImage? image;

    public Texture(int width, int height, bool gray = false)
    {
        info = new SKImageInfo(width, height, gray ? SKColorType.Gray8 : SKColorType.Bgra8888, gray ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        memory = GC.AllocateArray<byte>(info.BytesSize, pinned: true);
    }

    /// <summary>A picture drawn by code, with (0, 0) at its upper left corner.</summary>
    public static Texture Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        draw(surface.Canvas);
        return From(surface);
    }

    public int Width => info.Width;
    public int Height => info.Height;
    public bool IsGray => info.ColorType == SKColorType.Gray8;

    /// <summary>What canvases draw. It is another one after every change.</summary>
    public SKImage Image => image ??= MakeImage();

    /// <summary>Counts the changes.</summary>
    internal int Version { get; private set; }

    public SKColor this[int x, int y]
    {
        get => IsGray ? Gray(memory[Index(x, y)]) : Colors[Index(x, y)];
        set
        {
            if (IsGray) memory[Index(x, y)] = value.Red;
            else Colors[Index(x, y)] = value;
            Change();
        }
    }

    Span<SKColor> Colors => MemoryMarshal.Cast<byte, SKColor>(memory.AsSpan());

    /// <summary>All pixels, row by row from the bottom.</summary>
    public SKColor[] GetPixels()
    {
        var pixels = new SKColor[Width * Height];
        for (var y = 0; y < Height; y++)
        {
            var row = pixels.AsSpan(y * Width, Width);
            if (!IsGray) Colors.Slice(RowStart(y), Width).CopyTo(row);
            else
                for (var x = 0; x < Width; x++) row[x] = Gray(memory[RowStart(y) + x]);
        }
        return pixels;
    }

    public void SetPixels(ReadOnlySpan<SKColor> pixels)
    {
        CheckCount(pixels.Length);
        for (var y = 0; y < Height; y++)
        {
            var row = pixels.Slice(y * Width, Width);
            if (!IsGray) row.CopyTo(Colors.Slice(RowStart(y), Width));
            else
                for (var x = 0; x < Width; x++) memory[RowStart(y) + x] = row[x].Red;
        }
        Change();
    }

    /// <summary>Makes the pixels where they belong, on all processors: the work is given one row after the other, counted from the bottom.</summary>
    public void FillRows(Action<int, Span<SKColor>> work)
    {
        Parallel.For(0, Height, y => work(y, Colors.Slice(RowStart(y), Width)));
        Change();
    }

    /// <summary>The red byte, which is the level of grey, of all pixels, row by row from the bottom.</summary>
    public byte[] GetGrayValues()
    {
        var levels = new byte[Width * Height];
        for (var y = 0; y < Height; y++)
        {
            var row = levels.AsSpan(y * Width, Width);
            if (IsGray) memory.AsSpan(RowStart(y), Width).CopyTo(row);
            else
                for (var x = 0; x < Width; x++) row[x] = Colors[RowStart(y) + x].Red;
        }
        return levels;
    }

    public void SetGrayValues(ReadOnlySpan<byte> levels)
    {
        CheckCount(levels.Length);
        for (var y = 0; y < Height; y++)
        {
            var row = levels.Slice(y * Width, Width);
            if (IsGray) row.CopyTo(memory.AsSpan(RowStart(y), Width));
            else
                for (var x = 0; x < Width; x++) Colors[RowStart(y) + x] = Gray(row[x]);
        }
        Change();
    }

    /// <summary>The levels of a gray row, counted from the bottom, where they are: to read, or to write before anybody has seen the picture.</summary>
    public Span<byte> GetGrayRow(int row) => IsGray ? Bytes(RowStart(row), Width) : throw new InvalidOperationException("It has colours.");

    /// <summary>A block of the picture; where it would reach over an edge it is moved inside.</summary>
    public Texture Crop(int x, int y, int width, int height)
    {
        if (width > Width || height > Height) throw new ArgumentException($"There are no {width} x {height} pixels in {Width} x {Height}.");
        x = Math.Clamp(x, 0, Width - width);
        y = Math.Clamp(y, 0, Height - height);
        var block = new Texture(width, height, IsGray);
        for (var row = 0; row < height; row++)
            Bytes(RowStart(y + row) + x, width).CopyTo(block.Bytes(block.RowStart(row), width));
        return block;
    }

    /// <summary>The mean of each byte, cut to a whole number.</summary>
    public SKColor Average()
    {
        // Single precision, pixel by pixel: elevations are read with it and must not change between releases.
        float red = 0, green = 0, blue = 0, alpha = 0;
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var pixel = this[x, y];
                red += pixel.Red;
                green += pixel.Green;
                blue += pixel.Blue;
                alpha += pixel.Alpha;
            }
        float count = Width * Height;
        return new SKColor((byte)(red / count), (byte)(green / count), (byte)(blue / count), (byte)(alpha / count));
    }

    /// <summary>None, with a line in the log, for what is no picture or one that is too large, of which not a pixel is read.</summary>
    public static Texture? FromPng(ReadOnlySpan<byte> png)
    {
        using var data = SKData.CreateCopy(png);
        using var codec = SKCodec.Create(data);
        if (codec == null) return Refuse("it is damaged or none");
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (width > MaxFileWidth || height > MaxFileHeight) return Refuse($"{width} x {height} pixels are too many");
        var texture = new Texture(width, height, codec.Info.ColorType == SKColorType.Gray8);
        return codec.GetPixels(texture.info, texture.Address) == SKCodecResult.Success ? texture : Refuse("it is incomplete");

        static Texture? Refuse(string reason)
        {
            Log.Warning($"A picture cannot be read: {reason}.");
            return null;
        }
    }

    internal static Texture From(SKSurface surface)
    {
        var bounds = surface.Canvas.DeviceClipBounds;
        var texture = new Texture(bounds.Width, bounds.Height);
        surface.ReadPixels(texture.info, texture.Address, texture.info.RowBytes, 0, 0);
        return texture;
    }

    public byte[] ToPng()
    {
        using var pixels = new SKPixmap(info, Address);
        // Where nothing is transparent the file need not say so for each pixel.
        using var solid = pixels.WithAlphaType(pixels.ComputeIsOpaque() ? SKAlphaType.Opaque : info.AlphaType);
        using var png = solid.Encode(SKEncodedImageFormat.Png, 100)!;
        GC.KeepAlive(this); // Skia read from its memory until here
        return png.ToArray();
    }

    /// <summary>The picture for where it covers so many pixels: if it were much wider than that, it would flicker.</summary>
    internal SKImage ImageFor(float width)
    {
        var (depth, size) = (0, info.Size);
        for (; size.Width * 0.7f > width && size.Width > 1 && size.Height > 1; depth++) size = new(size.Width / 2, size.Height / 2);
        return GetMipmap(depth);
    }

    SKImage GetMipmap(int depth)
    {
        while (mipmaps.Count <= depth) mipmaps.Add(new(null!));
        if (mipmaps[depth].TryGetTarget(out var level)) return level;
        level = depth == 0 ? Share(info) : Halve(GetMipmap(depth - 1));
        mipmaps[depth].SetTarget(level);
        return level;
    }

    /// <summary>The mean of each four pixels, byte by byte: for a shader, they may mean anything.</summary>
    static SKImage Halve(SKImage image)
    {
        var half = SKImage.Create(image.Info.WithSize(image.Width / 2, image.Height / 2));
        using SKPixmap from = image.PeekPixels(), to = half.PeekPixels();
        var step = image.Info.BytesPerPixel;
        Parallel.For(0, half.Height, y =>
        {
            var upper = from.GetPixelSpan<byte>(0, 2 * y);
            var lower = from.GetPixelSpan<byte>(0, 2 * y + 1);
            var mean = to.GetPixelSpan<byte>(0, y)[..(half.Width * step)];
            for (int i = 0, left = 0; i < mean.Length; left += step)
                for (var next = i + step; i < next; i++, left++)
                    mean[i] = (byte)((upper[left] + upper[left + step] + lower[left] + lower[left + step] + 2) / 4);
        });
        return half;
    }

    nint Address => Marshal.UnsafeAddrOfPinnedArrayElement(memory, 0);

    int RowStart(int y) => (Height - 1 - y) * Width;

    int Index(int x, int y) => RowStart(Wrap(y, Height)) + Wrap(x, Width);

    Span<byte> Bytes(int firstPixel, int count) => memory.AsSpan(firstPixel * info.BytesPerPixel, count * info.BytesPerPixel);

    /// <summary>An image of the very pixels here, if they say what they mean.</summary>
    SKImage Share(SKImageInfo meaning)
    {
        using var pixels = new SKPixmap(meaning, Address);
        // Skia may hold on to the image for longer than anybody here does, so the image holds on to the memory.
        return SKImage.FromPixels(pixels, static (_, _) => { }, memory);
    }

    SKImage MakeImage()
    {
        using var pixels = new SKPixmap(info, Address);
        if (pixels.ComputeIsOpaque()) return Share(info.WithAlphaType(SKAlphaType.Opaque));
        // The colours of transparent pixels would shine through at the edges when the picture is scaled.
        var multiplied = SKImage.Create(info.WithAlphaType(SKAlphaType.Premul));
        using var target = multiplied.PeekPixels();
        pixels.ReadPixels(target);
        return multiplied;
    }

    void Change()
    {
        Version++;
        image = null;
        mipmaps.Clear();
    }

    void CheckCount(int count)
    {
        if (count != Width * Height) throw new ArgumentException($"{Width} x {Height} pixels are not {count}.");
    }

    static SKColor Gray(byte level) => new(level, level, level);

    static int Wrap(int place, int size) => (uint)place < (uint)size ? place : (place % size + size) % size;
}
