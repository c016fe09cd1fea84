namespace Verdanova.Game;

/// <summary>
/// Adjusts the dark background of a popup so that several popups don't darken the screen more than a single one would. The latest
/// popup keeps its full background. While it fades in or out, the backgrounds of earlier popups make up the difference.
/// </summary>
sealed class PopupShade : Component
{
    /// <summary>The shades of all open popups, from the earliest to the latest.</summary>
    static readonly List<PopupShade> shades = [];

    Image image = null!;

    /// <summary>The current opacity of the shade, including the fade of its popup.</summary>
    float Opacity
    {
        get
        {
            var popupOpacity = Node.Parent!.Get<CanvasGroup>()?.Alpha ?? 1;
            return image.Color.A * image.Tint.A * popupOpacity;
        }
    }

    protected override void OnCreate() => image = Node.Get<Image>()!;

    protected override void OnEnable() => shades.Add(this);
    protected override void OnDisable() => shades.Remove(this);

    /// <summary>Runs after the fades of the same tick, because the calculation depends on the resulting opacities.</summary>
    protected override void OnLateFrame()
    {
        var fullOpacity = image.Color.A;
        if (fullOpacity <= 0) return;

        // The part of the light that passes through the shades of the later popups.
        var lightThroughLater = 1f;
        for (var i = shades.Count - 1; shades[i] != this; i--)
            lightThroughLater *= 1 - shades[i].Opacity;

        // Together with them, this shade lets through as much light as one full shade does.
        var light = (1 - fullOpacity) / lightThroughLater;
        var opacity = 1 - light;
        image.Tint = Color.White.WithAlpha(Math.Clamp(opacity / fullOpacity, 0, 1));
    }
}
