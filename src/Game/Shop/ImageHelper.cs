using System.Collections;

namespace Verdanova.Game;

/// <summary>Pictures from the web, each of which is fetched once in a run of the game.</summary>
public static class ImageHelper
{
    public static readonly Dictionary<string, Texture> TextureCache = [];

    /// <summary>A picture that is larger, or takes longer, doesn't come.</summary>
    public static HttpClient Web { get; set; } =
        new(new ProductImageHandler()) { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = 8 << 20 };

    /// <summary>Shows a picture once it is there, in place of any other that the image still waits for.</summary>
    /// <param name="brokenImageIcon">Is shown if the picture doesn't come.</param>
    public static void Show(string? url, Image image, Image? brokenImageIcon = null)
    {
        image.StopCoroutines();
        if (url != null) image.StartCoroutine(AssignImage(url, image, brokenImageIcon));
    }

    public static IEnumerator AssignImage(string url, Image image, Image? brokenImageIcon)
    {
        if (!TextureCache.ContainsKey(url))
        {
            var download = BackgroundTasks.Run(() => Download(url));
            yield return download;
            if (download.Result == null)
            {
                if (brokenImageIcon != null) brokenImageIcon.Node.Active = true;
                yield break;
            }
            TextureCache[url] = download.Result;
            AppDelegate.LogCustom("Texture Downloaded"); // without its address, which may hold secrets
        }
        if (!image.Node.Active)
        {
            image.Alpha = 0;
            image.FadeTo(1, 0.15f);
        }
        image.Sprite = new Sprite(TextureCache[url]);
        image.KeepsAspect = true;
        image.Node.Active = true;
        if (brokenImageIcon != null) brokenImageIcon.Node.Active = false;
    }

    static async Task<Texture?> Download(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("https" or "http"))
        {
            Log.Debug("A picture is not fetched: its address is not an absolute http or https address.");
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
