namespace Verdanova.Game;

/// <summary>An object and all on it comes and goes, until this is taken away.</summary>
public sealed class BlinkEffect : Component
{
    /// <summary>It is there fully so many times in π seconds.</summary>
    public float blinkRate;

    public float minOpacity, maxOpacity = 1;
    public CanvasGroup canvasGroup = null!;
    public float timer;

    protected override void OnCreate() => canvasGroup = Node.GetOrAdd<CanvasGroup>();

    protected override void OnFrame()
    {
        canvasGroup.Alpha = Math.Clamp(MathF.Abs(MathF.Sin(blinkRate * timer)), minOpacity, maxOpacity);
        timer += Time.Step;
    }

    protected override void OnDestroy() => canvasGroup.Alpha = 1;
}
