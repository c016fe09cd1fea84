namespace Verdanova.Game;

/// <summary>
/// The shade behind a popup, on the image that darkens the screen. Several popups together make the screen no darker than one:
/// the shade of the last one counts, and while that fades in or out, the earlier ones add what is missing.
/// </summary>
sealed class PopupShade : Component
{
    static readonly List<PopupShade> all = [];

    Image image = null!;

    protected override void OnCreate() => image = Node.Get<Image>()!;

    protected override void OnEnable() => all.Add(this);
    protected override void OnDisable() => all.Remove(this);

    /// <summary>Runs after the frame's fades, because it needs the resulting opacities.</summary>
    protected override void OnLateFrame()
    {
        var (wanted, light) = (image.Color.A, 1f);
        for (var i = all.Count - 1; all[i] != this; i--) light *= 1 - all[i].Darkness;
        if (wanted > 0) image.Tint = Color.White.WithAlpha(Math.Clamp((1 - (1 - wanted) / light) / wanted, 0, 1));
    }

    /// <summary>The opacity of the shade, including the fade of its popup.</summary>
    float Darkness => image.Color.A * image.Tint.A * (Node.Parent!.Get<CanvasGroup>()?.Alpha ?? 1);
}
