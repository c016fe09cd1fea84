namespace Verdanova.Game;

// Plays the music, one piece after another, and the sound of buttons.
public sealed partial class AppDelegate
{
    public static readonly string[] musicPlaylist =
        ["Music/Kasei", "Music/Nirgal", "Music/Al-Qahira", "Music/Shalbatana", "Music/Harmakhis"];

    /// <summary>The scenes that have music of their own.</summary>
    static readonly string[] scenesWithOtherSounds = ["Flood", "Snow", "LavaScene"];

    /// <summary>Plays the music. Null if a screen was opened on its own, without the application.</summary>
    public static SoundPlayer? audioSource;

    static SoundPlayer? blipPlayer;

    /// <summary>
    /// Starts the next piece, or stops the music if the player has turned it off. Does nothing in scenes with music of their own.
    /// </summary>
    public static void playNextSong()
    {
        if (!scenesWithOtherSounds.Contains(Scenes.Active))
            PlayNextTrack();
    }

    internal static void PlayNextTrack()
    {
        var index = QVArchiver.LoadInt(QVConstants.QVMusicPlaybackIndex) % musicPlaylist.Length;
        if (PlayMusic(musicPlaylist[index]))
            QVArchiver.Save((index + 1) % musicPlaylist.Length, QVConstants.QVMusicPlaybackIndex);
    }

    /// <summary>
    /// Plays a piece of music, unless the player has turned the music off or there is no <see cref="audioSource"/>.
    /// </summary>
    /// <returns>Whether the piece is playing now.</returns>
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
        audioSource.Sound = Assets.Get<Sound>(piece);
        audioSource.Loop = loops;
        audioSource.Play();
        return true;
    }

    /// <summary>Called when the player taps something. Plays a short sound, unless the player has turned it off.</summary>
    public static void audioBlip(bool shouldDismissHighlightFrame)
    {
        if (shouldDismissHighlightFrame)
            DismissTutorialMessage();
        if (!QVArchiver.LoadBool(QVConstants.QVBeepsPreferenceUDKey)) return;

        if (!blipPlayer.Exists())
            blipPlayer = Instance.Node.Add<SoundPlayer>();
        blipPlayer.Sound = Assets.Get<Sound>("Audio/blip");
        blipPlayer.Play();
    }
}
