namespace Verdanova.Game;

/// <summary>
/// Adjusts the dark background of a popup so that several popups don't darken the screen more than a single one would. The latest
/// popup keeps its full background. While it fades in or out, the backgrounds of earlier popups make up the difference.
/// </summary>
sealed class PopupShade : Component
{
    static readonly List<PopupShade> all = [];

    Image image = null!;

    protected override void OnCreate() => image = Node.Get<Image>()!;

    protected override void OnEnable() => all.Add(this);
    protected override void OnDisable() => all.Remove(this);

    /// <summary>Runs after the fades of the same tick, because the calculation depends on the resulting opacities.</summary>
    protected override void OnLateFrame()
    {
        var (wanted, light) = (image.Color.A, 1f);
        for (var i = all.Count - 1; all[i] != this; i--) light *= 1 - all[i].Darkness;
        if (wanted > 0) image.Tint = Color.White.WithAlpha(Math.Clamp((1 - (1 - wanted) / light) / wanted, 0, 1));
    }

    /// <summary>The opacity of the background, including the fade of its popup.</summary>
    float Darkness => image.Color.A * image.Tint.A * (Node.Parent!.Get<CanvasGroup>()?.Alpha ?? 1);
}
