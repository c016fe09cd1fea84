using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class MusicTests : GameTest
{
    public static TheoryData<string> Pieces => [.. AppDelegate.musicPlaylist, "Music/Flood", "Music/SnowStorm", "Music/Lava"];

    [Theory, MemberData(nameof(Pieces))]
    public void Every_piece_can_be_played_to_its_end(string name)
    {
        var score = Scores.All.Single(score => name == $"Music/{score.Name}");
        var notes = score.Notes();
        Assert.InRange(score.Length, 60, 180);
        Assert.All(notes, note => Assert.InRange(note.Pitch, 30, 4000));
        Assert.All(notes, note => Assert.InRange(note.Place, 0, 1));
        Assert.InRange(notes[^1].End, score.Length - 10, score.Length);

        var player = new Node("player").Add<SoundPlayer>();
        player.Sound = Assets.Get<Sound>(name);
        player.Play();
        var heard = new float[6 * Mixer.SampleRate];
        Mixer.Read(heard);
        Assert.InRange(heard.Max(Math.Abs), 0.03f, 0.6f);
    }

    [Fact]
    public void One_piece_follows_the_other_until_the_player_wants_silence()
    {
        QVArchiver.Save(true, QVConstants.QVMusicPreferenceUDKey);
        QVArchiver.Save(4, QVConstants.QVMusicPlaybackIndex);
        Scenes.Load(nameof(AppDelegate));
        Step(1);
        var player = AppDelegate.audioSource!;
        Assert.Same(Assets.Get<Sound>("Music/Harmakhis"), player.Sound);

        // Somebody asks for the next one in the middle: it is played whole all the same.
        Step(100);
        AppDelegate.playNextSong();
        Step(Assets.Get<Sound>("Music/Kasei")!.Length - 1);
        Assert.Same(Assets.Get<Sound>("Music/Kasei"), player.Sound);
        Step(2);
        Assert.Same(Assets.Get<Sound>("Music/Nirgal"), player.Sound);

        QVArchiver.Save(false, QVConstants.QVMusicPreferenceUDKey);
        AppDelegate.playNextSong();
        Assert.False(player.IsPlaying);
        Assert.Equal(2, QVArchiver.LoadInt(QVConstants.QVMusicPlaybackIndex));
    }
}
