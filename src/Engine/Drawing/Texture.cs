using System.Runtime.InteropServices;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// A picture whose pixels can be read and written by code. Each pixel has four bytes, or one byte in a grayscale texture. Row 0
/// is the bottom row. The indexer wraps coordinates outside the texture around to the opposite edge.
/// </summary>
public sealed class Texture
{
    /// <summary>The maximum size of a picture in a file. The largest pictures are maps of whole globes.</summary>
    const int MaxFileWidth = 4096, MaxFileHeight = 2048;

    /// <summary>
    /// The minimum number of texture pixels per pixel on the screen. With more than twice as many, the texture would flicker.
    /// </summary>
    internal const float MinPixelRatio = 0.7f;

    // The top row comes first, as Skia expects. The array is pinned, so that Skia can draw from it without a copy.
    readonly byte[] memory;
    readonly SKImageInfo info;
    // For shaders: the original pixels, then half the width, a quarter, and so on. Each image stays in memory as long as
    // something shows it.
    readonly List<WeakReference<SKImage>> mipmaps = [];
    SKImage? image;

    public Texture(int width, int height, bool gray = false)
    {
        info = new SKImageInfo(width, height, gray ? SKColorType.Gray8 : SKColorType.Bgra8888,
            gray ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        memory = GC.AllocateArray<byte>(info.BytesSize, pinned: true);
    }

    /// <summary>Creates a texture that is drawn by code, with (0, 0) at its upper-left corner.</summary>
    public static Texture Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        draw(surface.Canvas);
        return From(surface);
    }

    public int Width => info.Width;
    public int Height => info.Height;
    public bool IsGray => info.ColorType == SKColorType.Gray8;

    /// <summary>The texture as an image that canvases can draw. After every change, this is a new image.</summary>
    public SKImage Image => image ??= MakeImage();

    /// <summary>A number that changes whenever the pixels do.</summary>
    internal int Version { get; private set; }

    public SKColor this[int x, int y]
    {
        get => IsGray ? Gray(memory[Index(x, y)]) : Colors[Index(x, y)];
        set
        {
            if (IsGray)
                memory[Index(x, y)] = value.Red;
            else
                Colors[Index(x, y)] = value;
            MarkChanged();
        }
    }

    Span<SKColor> Colors => MemoryMarshal.Cast<byte, SKColor>(memory.AsSpan());

    /// <summary>Returns all pixels, row by row from the bottom.</summary>
    public SKColor[] GetPixels()
    {
        var pixels = new SKColor[Width * Height];
        for (var y = 0; y < Height; y++)
        {
            var row = pixels.AsSpan(y * Width, Width);
            if (!IsGray)
            {
                Colors.Slice(RowStart(y), Width).CopyTo(row);
            }
            else
            {
                for (var x = 0; x < Width; x++)
                    row[x] = Gray(memory[RowStart(y) + x]);
            }
        }
        return pixels;
    }

    public void SetPixels(ReadOnlySpan<SKColor> pixels)
    {
        CheckCount(pixels.Length);
        for (var y = 0; y < Height; y++)
        {
            var row = pixels.Slice(y * Width, Width);
            if (!IsGray)
            {
                row.CopyTo(Colors.Slice(RowStart(y), Width));
            }
            else
            {
                for (var x = 0; x < Width; x++)
                    memory[RowStart(y) + x] = row[x].Red;
            }
        }
        MarkChanged();
    }

    /// <summary>
    /// Calls <paramref name="work"/> for each row, on all processors, to write the pixels in place. Rows are counted from the
    /// bottom. Only works for color textures.
    /// </summary>
    public void FillRows(Action<int, Span<SKColor>> work)
    {
        Parallel.For(0, Height, y => work(y, Colors.Slice(RowStart(y), Width)));
        MarkChanged();
    }

    /// <summary>
    /// Returns the gray level of each pixel, row by row from the bottom. In a color texture, this is the red component.
    /// </summary>
    public byte[] GetGrayValues()
    {
        var levels = new byte[Width * Height];
        for (var y = 0; y < Height; y++)
        {
            var row = levels.AsSpan(y * Width, Width);
            if (IsGray)
            {
                memory.AsSpan(RowStart(y), Width).CopyTo(row);
            }
            else
            {
                for (var x = 0; x < Width; x++)
                    row[x] = Colors[RowStart(y) + x].Red;
            }
        }
        return levels;
    }

    public void SetGrayValues(ReadOnlySpan<byte> levels)
    {
        CheckCount(levels.Length);
        for (var y = 0; y < Height; y++)
        {
            var row = levels.Slice(y * Width, Width);
            if (IsGray)
            {
                row.CopyTo(memory.AsSpan(RowStart(y), Width));
            }
            else
            {
                for (var x = 0; x < Width; x++)
                    Colors[RowStart(y) + x] = Gray(row[x]);
            }
        }
        MarkChanged();
    }

    /// <summary>
    /// Returns the gray levels of a row, counted from the bottom, without copying them. They may only be changed before the
    /// texture is first shown.
    /// </summary>
    public Span<byte> GetGrayRow(int row) =>
        IsGray ? GetBytes(RowStart(row), Width) : throw new InvalidOperationException("The texture isn't gray.");

    /// <summary>Returns a copy of a part of the texture. A part that would extend beyond an edge is moved inside.</summary>
    public Texture Crop(int x, int y, int width, int height)
    {
        if (width > Width || height > Height)
            throw new ArgumentException($"An area of {width} x {height} pixels doesn't fit in a texture of {Width} x {Height}.");
        x = Math.Clamp(x, 0, Width - width);
        y = Math.Clamp(y, 0, Height - height);
        var block = new Texture(width, height, IsGray);
        for (var row = 0; row < height; row++)
            GetBytes(RowStart(y + row) + x, width).CopyTo(block.GetBytes(block.RowStart(row), width));
        return block;
    }

    /// <summary>Returns the average color. Each component is rounded down.</summary>
    public SKColor Average()
    {
        // Elevations are calculated from the result, and must not change between releases. So the sums have to stay in single
        // precision, and in this order.
        float red = 0, green = 0, blue = 0, alpha = 0;
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                var pixel = this[x, y];
                red += pixel.Red;
                green += pixel.Green;
                blue += pixel.Blue;
                alpha += pixel.Alpha;
            }
        }

        float count = Width * Height;
        return new SKColor((byte)(red / count), (byte)(green / count), (byte)(blue / count), (byte)(alpha / count));
    }

    /// <summary>
    /// Reads a texture from a PNG file. Returns null and logs a warning if the file is damaged or the picture is too large. The
    /// size is checked before any pixels are read.
    /// </summary>
    public static Texture? FromPng(ReadOnlySpan<byte> png)
    {
        using var data = SKData.CreateCopy(png);
        using var codec = SKCodec.Create(data);
        if (codec == null) return Refuse("it is damaged or none");

        var width = codec.Info.Width;
        var height = codec.Info.Height;
        if (width > MaxFileWidth || height > MaxFileHeight) return Refuse($"{width} x {height} pixels are too many");

        var texture = new Texture(width, height, codec.Info.ColorType == SKColorType.Gray8);
        return codec.GetPixels(texture.info, texture.Address) == SKCodecResult.Success ? texture : Refuse("it is incomplete");

        static Texture? Refuse(string reason)
        {
            Log.Warning($"A picture could not be read: {reason}.");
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
        // An opaque picture is saved without an alpha channel.
        using var solid = pixels.WithAlphaType(pixels.ComputeIsOpaque() ? SKAlphaType.Opaque : info.AlphaType);
        using var png = solid.Encode(SKEncodedImageFormat.Png, 100)!;
        GC.KeepAlive(this); // Skia has read from the texture's memory until here
        return png.ToArray();
    }

    /// <summary>
    /// Returns the image for a texture that is <paramref name="width"/> pixels wide on the screen. A larger one would flicker.
    /// </summary>
    internal SKImage ImageFor(float width)
    {
        var halvings = 0;
        var size = info.Size;
        while (size.Width * MinPixelRatio > width && size.Width > 1 && size.Height > 1)
        {
            size = new(size.Width / 2, size.Height / 2);
            halvings++;
        }
        return GetMipmap(halvings);
    }

    /// <summary>Returns the image after its width and height have been halved a number of times.</summary>
    SKImage GetMipmap(int halvings)
    {
        while (mipmaps.Count <= halvings)
            mipmaps.Add(new(null!));
        if (mipmaps[halvings].TryGetTarget(out var image)) return image;

        image = halvings == 0 ? WrapMemory(info) : Halve(GetMipmap(halvings - 1));
        mipmaps[halvings].SetTarget(image);
        return image;
    }

    /// <summary>
    /// Returns an image of half the width and height. Each byte is the average of four, regardless of alpha, because shaders may
    /// use the bytes for anything.
    /// </summary>
    static SKImage Halve(SKImage image)
    {
        var half = SKImage.Create(image.Info.WithSize(image.Width / 2, image.Height / 2));
        using SKPixmap from = image.PeekPixels(), to = half.PeekPixels();
        var pixelSize = image.Info.BytesPerPixel;
        var width = half.Width; // in a variable, because the property calls the native library

        Parallel.For(0, half.Height, y =>
        {
            var upper = from.GetPixelSpan<byte>(0, 2 * y);
            var lower = from.GetPixelSpan<byte>(0, 2 * y + 1);
            var mean = to.GetPixelSpan<byte>(0, y);
            for (var x = 0; x < width; x++)
            {
                for (var channel = 0; channel < pixelSize; channel++)
                {
                    var left = 2 * x * pixelSize + channel;
                    var right = left + pixelSize;
                    var sum = upper[left] + upper[right] + lower[left] + lower[right];
                    mean[x * pixelSize + channel] = (byte)((sum + 2) / 4); // rounded
                }
            }
        });

        return half;
    }

    nint Address => Marshal.UnsafeAddrOfPinnedArrayElement(memory, 0);

    int RowStart(int y) => (Height - 1 - y) * Width;

    int Index(int x, int y) => RowStart(Wrap(y, Height)) + Wrap(x, Width);

    Span<byte> GetBytes(int firstPixel, int count) => memory.AsSpan(firstPixel * info.BytesPerPixel, count * info.BytesPerPixel);

    /// <summary>
    /// Returns an image that uses the texture's own memory. <paramref name="meaning"/> says how to interpret the pixels.
    /// </summary>
    SKImage WrapMemory(SKImageInfo meaning)
    {
        using var pixels = new SKPixmap(meaning, Address);
        // Skia may use the image for longer than the texture exists. So the image keeps a reference to the memory.
        return SKImage.FromPixels(pixels, static (_, _) => { }, memory);
    }

    SKImage MakeImage()
    {
        using var pixels = new SKPixmap(info, Address);
        if (pixels.ComputeIsOpaque()) return WrapMemory(info.WithAlphaType(SKAlphaType.Opaque));

        // If the colors weren't multiplied by alpha, those of transparent pixels would show at the edges of a scaled picture.
        var multiplied = SKImage.Create(info.WithAlphaType(SKAlphaType.Premul));
        using var target = multiplied.PeekPixels();
        pixels.ReadPixels(target);
        return multiplied;
    }

    void MarkChanged()
    {
        Version++;
        image = null;
        mipmaps.Clear();
    }

    void CheckCount(int count)
    {
        if (count != Width * Height)
            throw new ArgumentException($"A texture of {Width} x {Height} pixels can't be filled with {count} values.");
    }

    static SKColor Gray(byte level) => new(level, level, level);

    static int Wrap(int index, int size) => (uint)index < (uint)size ? index : (index % size + size) % size;
}
