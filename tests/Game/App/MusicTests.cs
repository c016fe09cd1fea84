using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class MusicTests : GameTest
{
    public static TheoryData<string> Pieces => [.. AppDelegate.musicPlaylist, "Music/Flood", "Music/SnowStorm", "Music/Lava"];

    [Theory, MemberData(nameof(Pieces))]
    public void Each_piece_is_audible_and_ends_in_time(string name)
    {
        var score = Scores.All.Single(score => name == $"Music/{score.Name}");
        var notes = score.CreateNotes();
        Assert.InRange(score.Length, 60, 180);
        Assert.All(notes, note => Assert.InRange(note.Pitch, 30, 4000));
        Assert.All(notes, note => Assert.InRange(note.Pan, 0, 1));
        Assert.InRange(notes[^1].End, score.Length - 10, score.Length);

        var player = new Node("player").Add<SoundPlayer>();
        player.Sound = Assets.Get<Sound>(name);
        player.Play();
        var samples = new float[6 * Mixer.SampleRate];
        Mixer.Read(samples);
        Assert.InRange(samples.Max(Math.Abs), 0.03f, 0.6f);
        Assert.InRange(samples[..(Mixer.SampleRate / 5)].Max(Math.Abs), 0, 0.002f); // the piece fades in
    }

    [Fact]
    public void Each_note_is_audible_from_its_beginning()
    {
        // Uses one voice for all notes, because the music reuses its voices, too.
        var voice = new ScorePlayer.Voice();
        Assert.All(Scores.All.SelectMany(score => score.CreateNotes()), note =>
        {
            voice.Begin(note);
            var peak = 0f;
            for (var i = 0; i < 0.04f * Mixer.SampleRate; i++)
                peak = Math.Max(peak, Math.Abs(voice.GenerateSample(note.Begin + i / (float)Mixer.SampleRate)) / voice.Level);
            Assert.InRange(peak, 1, 2); // each of the note's two tones has a peak of 1
        });
    }

    [Fact]
    public void All_pieces_are_equally_loud()
    {
        var loudness = Scores.All.AsParallel().Select(score =>
        {
            // With all instruments playing from the start, a few seconds are as loud as the whole piece.
            var piece = new ScorePlayer(score with { Lines = [.. score.Lines.Select(line => line with { FirstChord = 0 })] });
            var samples = new float[12 * Mixer.SampleRate * 2];
            piece.Fill(samples);
            return (score.Name, Level: MathF.Sqrt(samples.Skip(samples.Length / 3).Average(sample => sample * sample)));
        });
        Assert.All(loudness, piece => Assert.InRange(piece.Level, 0.07f, 0.1f));
    }

    [Fact]
    public void Pieces_are_played_one_after_another_until_music_is_turned_off()
    {
        QVArchiver.Save(true, QVConstants.QVMusicPreferenceUDKey);
        QVArchiver.Save(4, QVConstants.QVMusicPlaybackIndex);
        Scenes.Load(nameof(AppDelegate));
        Step(1);
        var player = AppDelegate.audioSource!;
        Assert.Same(Assets.Get<Sound>("Music/Harmakhis"), player.Sound);

        // A piece that is started in the middle of another one must still be played to its end.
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
