namespace Verdanova.Game;

// The music, piece after piece, and the sound of buttons.
public sealed partial class AppDelegate
{
    public static readonly string[] musicPlaylist =
        ["Music/Kasei", "Music/Nirgal", "Music/Al-Qahira", "Music/Shalbatana", "Music/Harmakhis"];

    /// <summary>They play something of their own.</summary>
    static readonly string[] scenesWithOtherSounds = ["Flood", "Snow", "LavaScene"];

    /// <summary>For the music. There is none where a screen is looked at alone.</summary>
    public static SoundPlayer? audioSource;

    static SoundPlayer? blipPlayer;

    /// <summary>Begins the next piece at once, or falls silent if the player wants no music.</summary>
    public static void playNextSong()
    {
        if (scenesWithOtherSounds.Contains(Scenes.Active) || !audioSource.Exists()) return;
        if (!QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey))
        {
            Trace("Stop playing music");
            audioSource.Pause();
            return;
        }
        Trace("Start playing music");
        var index = QVArchiver.LoadInt(QVConstants.QVMusicPlaybackIndex) % musicPlaylist.Length;
        audioSource.Sound = Assets.Get<Sound>(musicPlaylist[index]);
        audioSource.Loop = false;
        audioSource.Play();
        QVArchiver.Save((index + 1) % musicPlaylist.Length, QVConstants.QVMusicPlaybackIndex);
    }

    /// <summary>The player touched something.</summary>
    public static void audioBlip(bool shouldDismissHighlightFrame)
    {
        if (shouldDismissHighlightFrame) EndTutorialStep();
        if (!QVArchiver.LoadBool(QVConstants.QVBeepsPreferenceUDKey)) return;
        if (!blipPlayer.Exists()) blipPlayer = Instance.Node.Add<SoundPlayer>();
        blipPlayer.Sound = Assets.Get<Sound>("Audio/blip");
        blipPlayer.Play();
    }
}
