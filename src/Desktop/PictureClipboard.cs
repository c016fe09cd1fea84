using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>
/// Puts pictures on the clipboard. Other programs request a picture later, so it stays in memory until there is another one.
/// </summary>
static unsafe class PictureClipboard
{
    static byte[] png = [], bmp = [];

    public static bool Set(byte[] picture)
    {
        png = Pin(picture.Length);
        picture.CopyTo(png, 0);
        // On Windows, other programs only get pictures in this format.
        bmp = OperatingSystem.IsWindows() ? ToBmp(picture) : [];
        fixed (byte* asPng = "image/png\0"u8, asBmp = "image/bmp\0"u8)
        {
            var kinds = stackalloc byte*[] { asPng, asBmp };
            return SDL_SetClipboardData(&ProvideData, null, 0, kinds, bmp.Length > 0 ? 2u : 1);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint ProvideData(nint _, byte* kind, nuint* size)
    {
        var content = Marshal.PtrToStringUTF8((nint)kind) == "image/bmp" ? bmp : png;
        *size = (nuint)content.Length;
        return Marshal.UnsafeAddrOfPinnedArrayElement(content, 0);
    }

    static byte[] ToBmp(byte[] picture)
    {
        const int Header = 54;
        using var pixels = SKBitmap.Decode(picture, SKBitmap.DecodeBounds(picture) with { ColorType = SKColorType.Bgra8888 });
        var row = pixels.RowBytes;
        var file = Pin(Header + pixels.ByteCount);
        "BM"u8.CopyTo(file);
        foreach (var (index, number) in new[] { (2, file.Length), (10, Header), (14, 40), (18, pixels.Width), (22, pixels.Height),
            (26, 1 | 32 << 16) })
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(index), number);
        // The bottom row comes first.
        for (var y = 0; y < pixels.Height; y++)
            pixels.GetPixelSpan().Slice(y * row, row).CopyTo(file.AsSpan(Header + (pixels.Height - 1 - y) * row));
        return file;
    }

    static byte[] Pin(int length) => GC.AllocateArray<byte>(length, pinned: true);
}
