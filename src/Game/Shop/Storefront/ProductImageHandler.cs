using System.Net;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// Answers requests for pictures on the shop's domain by drawing them, on the thread that sends the request. All other requests
/// go to the web.
/// </summary>
public sealed partial class ProductImageHandler() : DelegatingHandler(new HttpClientHandler())
{
    const int FullSize = 720, CompactSize = 160;

    /// <summary>The side length of the square on which pictures are drawn, in units.</summary>
    const float PictureSize = 400;

    static readonly Dictionary<string, Action<SKCanvas>> motifs = new()
    {
        ["globe-mars"] = static canvas => DrawGlobe(canvas, "Mars", 250),
        ["globe-moon"] = static canvas => DrawGlobe(canvas, "Moon", 0),
        ["globe-venus"] = static canvas => DrawGlobe(canvas, "Venus", 90),
        ["globe-io"] = static canvas => DrawGlobe(canvas, "Io", 40),
        ["poster-mars"] = DrawPosterOfMars,
        ["poster-europa"] = DrawPosterOfEuropa,
        ["poster-titan"] = DrawPosterOfTitan,
        ["mug-rust"] = static canvas => DrawMug(canvas, FromRgb(0xB5623C), FromRgb(0x6E2F1C)),
        ["mug-basalt"] = static canvas => DrawMug(canvas, FromRgb(0x56626F), FromRgb(0x262D36)),
        ["jacket-front"] = DrawJacketFront,
        ["jacket-back"] = DrawJacketBack,
        ["patches"] = DrawPatches,
        ["hourglass"] = DrawHourglass,
        ["notebook-ochre"] = static canvas => DrawNotebook(canvas, FromRgb(0xB9793A)),
        ["notebook-ocean"] = static canvas => DrawNotebook(canvas, FromRgb(0x2C6C8C)),
        ["notebook-moss"] = static canvas => DrawNotebook(canvas, FromRgb(0x5C7A42)),
        ["seeds"] = DrawSeedTin,
        ["doormat"] = DrawDoormat,
    };

    public static IEnumerable<string> Motifs => motifs.Keys;

    public static Texture Draw(string motif, int size) => Texture.Draw(size, size, canvas =>
    {
        canvas.Scale(size / PictureSize);
        motifs[motif](canvas);
    });

    /// <summary>Encodes a picture as PNG. Speed is more important than size, because the file isn't sent anywhere.</summary>
    static byte[] RenderPng(string motif, int size)
    {
        using var pixels = Draw(motif, size).Image.PeekPixels();
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1))!;
        return png.ToArray();
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
    {
        var address = request.RequestUri!;
        if (address.Host != VerdanovaShopPopup.ShopDomain) return base.SendAsync(request, stop);

        var motif = Path.GetFileNameWithoutExtension(address.AbsolutePath);
        if (!motifs.ContainsKey(motif)) return Task.FromResult(new HttpResponseMessage(HttpStatusCode.NotFound));

        var size = address.Query == "" ? FullSize : CompactSize;
        return Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent(RenderPng(motif, size)) });
    }
}
