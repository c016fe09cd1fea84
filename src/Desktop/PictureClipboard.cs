using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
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
        png = AllocatePinned(picture.Length);
        picture.CopyTo(png, 0);
        // On Windows, other programs only get pictures in this format.
        bmp = OperatingSystem.IsWindows() ? ToBmp(picture) : [];
        fixed (byte* pngType = "image/png\0"u8, bmpType = "image/bmp\0"u8)
        {
            var types = stackalloc byte*[] { pngType, bmpType };
            var typeCount = bmp.Length > 0 ? 2u : 1;
            return SDL_SetClipboardData(&ProvideData, null, 0, types, typeCount);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint ProvideData(nint _, byte* type, nuint* size)
    {
        var content = Marshal.PtrToStringUTF8((nint)type) == "image/bmp" ? bmp : png;
        *size = (nuint)content.Length;
        return Marshal.UnsafeAddrOfPinnedArrayElement(content, 0);
    }

    static byte[] ToBmp(byte[] picture)
    {
        const int HeaderSize = 54, InfoSize = 40;
        const int OnePlane = 1, BitsPerPixel = 32;
        using var pixels = SKBitmap.Decode(picture, SKBitmap.DecodeBounds(picture) with { ColorType = SKColorType.Bgra8888 });
        var file = AllocatePinned(HeaderSize + pixels.ByteCount);
        "BM"u8.CopyTo(file);
        Write(position: 2, file.Length);
        Write(position: 10, HeaderSize); // where the pixels begin
        Write(position: 14, InfoSize);
        Write(position: 18, pixels.Width);
        Write(position: 22, pixels.Height);
        Write(position: 26, OnePlane | BitsPerPixel << 16); // two numbers of 16 bits

        // The bottom row comes first.
        var rowSize = pixels.RowBytes;
        for (var y = 0; y < pixels.Height; y++)
        {
            var row = pixels.GetPixelSpan().Slice(y * rowSize, rowSize);
            row.CopyTo(file.AsSpan(HeaderSize + (pixels.Height - 1 - y) * rowSize));
        }
        return file;

        void Write(int position, int number) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(position), number);
    }

    static byte[] AllocatePinned(int length) => GC.AllocateArray<byte>(length, pinned: true);
}
