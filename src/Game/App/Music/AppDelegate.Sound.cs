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
        if (!scenesWithOtherSounds.Contains(Scenes.Active)) PlayNextTrack();
    }

    internal static void PlayNextTrack()
    {
        var index = QVArchiver.LoadInt(QVConstants.QVMusicPlaybackIndex) % musicPlaylist.Length;
        if (PlayMusic(musicPlaylist[index])) QVArchiver.Save((index + 1) % musicPlaylist.Length, QVConstants.QVMusicPlaybackIndex);
    }

    /// <returns>False if the player wants no music.</returns>
    internal static bool PlayMusic(string piece, bool loops = false)
    {
        if (!audioSource.Exists()) return false;
        if (!QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey))
        {
            Trace("Stop playing music");
            audioSource.Pause();
            return false;
        }
        Trace("Start playing music");
        (audioSource.Sound, audioSource.Loop) = (Assets.Get<Sound>(piece), loops);
        audioSource.Play();
        return true;
    }

    /// <summary>The player touched something.</summary>
    public static void audioBlip(bool shouldDismissHighlightFrame)
    {
        if (shouldDismissHighlightFrame) DismissTutorialMessage();
        if (!QVArchiver.LoadBool(QVConstants.QVBeepsPreferenceUDKey)) return;
        if (!blipPlayer.Exists()) blipPlayer = Instance.Node.Add<SoundPlayer>();
        blipPlayer.Sound = Assets.Get<Sound>("Audio/blip");
        blipPlayer.Play();
    }
}
