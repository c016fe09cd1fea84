namespace Verdanova.Game;

// Old names for the state of the current fade. The splash screen itself doesn't use them.
public sealed partial class SplashScreenManager
{
    /// <summary>When the current fade started, or -1 if there is none.</summary>
    public float splashStartFadeTimer { get => fadeStart ?? -1; set => fadeStart = value == -1 ? null : value; }

    /// <summary>When the current image became fully visible, or -1 if it isn't.</summary>
    public float splashDisplayTimer { get => displayStart ?? -1; set => displayStart = value == -1 ? null : value; }

    public float splashOldAlphaValue { get => startOpacity; set => startOpacity = value; }
    public float splashNewAlphaValue { get => endOpacity; set => endOpacity = value; }
    public float splashCurrentAlphaValue { get => opacity; set => opacity = value; }
}
