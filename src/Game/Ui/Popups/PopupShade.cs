namespace Verdanova.Game;

/// <summary>
/// The darkness behind a popup, on the image that makes it. Of several only as much can be seen as one has: the last one's, and
/// what that lacks while it comes and goes is made up by those before it.
/// </summary>
sealed class PopupShade : Component
{
    static readonly List<PopupShade> all = [];

    Image image = null!;

    protected override void OnCreate() => image = Node.Get<Image>()!;

    protected override void OnEnable() => all.Add(this);
    protected override void OnDisable() => all.Remove(this);

    /// <summary>After the fades have had their turn.</summary>
    protected override void OnLateFrame()
    {
        var (wanted, light) = (image.Color.A, 1f);
        for (var i = all.Count - 1; all[i] != this; i--) light *= 1 - all[i].Darkness;
        if (wanted > 0) image.Tint = Color.White.WithAlpha(Math.Clamp((1 - (1 - wanted) / light) / wanted, 0, 1));
    }

    /// <summary>What the popup's fading leaves of it.</summary>
    float Darkness => image.Color.A * image.Tint.A * (Node.Parent!.Get<CanvasGroup>()?.Alpha ?? 1);
}
