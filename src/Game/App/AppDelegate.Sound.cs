namespace Verdanova.Game;

public sealed partial class AppDelegate
{
    static SoundPlayer? blipPlayer;

    /// <summary>What the tutorial points at the next control with.</summary>
    public static Node? tutorialHighlightFrame;

    /// <summary>A button was tapped: it is heard, if the player wants that.</summary>
    /// <param name="shouldDismissHighlightFrame">The tutorial's highlight has been followed.</param>
    public static void audioBlip(bool shouldDismissHighlightFrame)
    {
        if (shouldDismissHighlightFrame && tutorialHighlightFrame.Exists()) tutorialHighlightFrame.Destroy();
        if (!QVArchiver.LoadBool(QVConstants.QVBeepsPreferenceUDKey)) return;
        if (!blipPlayer.Exists()) blipPlayer = Instance.Node.Add<SoundPlayer>();
        blipPlayer.Sound = Assets.Get<Sound>("Audio/blip");
        blipPlayer.Play();
    }
}
