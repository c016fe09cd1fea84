using System.Collections;

namespace Verdanova.Game;

/// <summary>Downloads pictures from the web, and caches them for as long as the game runs.</summary>
public static partial class ImageHelper
{
    /// <summary>In bytes.</summary>
    const int MaxPictureSize = 8 << 20;

    public static readonly Dictionary<string, Texture> TextureCache = [];

    /// <summary>The client that downloads the pictures. A download fails if the picture is too large or takes too long.</summary>
    public static HttpClient Web { get; set; } =
        new(new ProductImageHandler()) { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = MaxPictureSize };

    /// <summary>
    /// Shows a picture as soon as it has been downloaded. If the image is still waiting for another picture, that one is no
    /// longer shown.
    /// </summary>
    /// <param name="brokenImageIcon">An icon to show if the download fails.</param>
    public static void Show(string? url, Image image, Image? brokenImageIcon = null)
    {
        image.StopCoroutines();
        if (url != null)
            image.StartCoroutine(DownloadAndShow(url, image, brokenImageIcon));
    }

    /// <summary>Downloads a picture, unless it is in the cache, and shows it. A picture that was hidden fades in.</summary>
    public static IEnumerator DownloadAndShow(string url, Image image, Image? brokenImageIcon)
    {
        if (!TextureCache.ContainsKey(url))
        {
            var download = BackgroundTasks.Run(() => Download(url));
            yield return download;
            if (download.Result == null)
            {
                brokenImageIcon?.Node.Active = true;
                yield break;
            }
            TextureCache[url] = download.Result;
            AppDelegate.LogCustom("Texture Downloaded"); // without the address, which may contain secrets
        }

        var wasHidden = !image.Node.Active;
        image.Sprite = new Sprite(TextureCache[url]);
        image.KeepsAspect = true;
        image.Node.Active = true;
        brokenImageIcon?.Node.Active = false;

        if (wasHidden)
        {
            image.Alpha = 0;
            image.FadeTo(1, 0.15f);
        }
    }

    static async Task<Texture?> Download(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("https" or "http"))
        {
            Log.Debug("A picture was not downloaded, because its address isn't an absolute http or https address.");
            return null;
        }

        try
        {
            return Texture.FromPng(await Web.GetByteArrayAsync(address));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            Log.Debug($"{url}: {error.Message}");
            return null;
        }
    }
}
