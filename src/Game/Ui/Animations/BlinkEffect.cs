namespace Verdanova.Game;

/// <summary>Makes an object and everything below it blink until the component is removed.</summary>
public sealed class BlinkEffect : Component
{
    /// <summary>The number of blinks in π seconds.</summary>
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
