namespace Verdanova.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly SoundPlayer player = new Node("player").Add<SoundPlayer>();

    public void Dispose() => host.Dispose();

    static Sound CreateConstantSound(float level, float length = Sound.Endless) =>
        new(length, () => stereo => stereo.Fill(level));

    static float[] ReadSamples(double seconds)
    {
        var samples = new float[(int)(seconds * Mixer.SampleRate) * 2];
        // Reads blocks of a fixed size, as a sound device does.
        for (var i = 0; i < samples.Length; i += 1366)
            Mixer.Read(samples.AsSpan(i, Math.Min(1366, samples.Length - i)));
        return samples;
    }

    void Play(Sound sound)
    {
        player.Sound = sound;
        player.Play();
    }

    static float GetLargestStep(float[] samples) =>
        Enumerable.Range(2, samples.Length - 2).Max(i => Math.Abs(samples[i] - samples[i - 2]));

    [Fact]
    public void Player_commands_cause_no_clicks()
    {
        Assert.All(ReadSamples(0.1), sample => Assert.Equal(0, sample));

        Play(CreateConstantSound(0.5f));
        var samples = new List<float>(ReadSamples(0.1));
        Assert.Equal(0.5f, samples[^1], 1e-6f);

        foreach (var (change, level) in new (Action, float)[]
        {
            (() => player.Volume = 0.5f, 0.25f), (() => player.Mute = true, 0), (() => player.Mute = false, 0.25f),
            (player.Pause, 0), (player.Resume, 0.25f), (player.Play, 0.25f), (player.Stop, 0), (player.Play, 0.25f),
            (() => player.Node.Active = false, 0),
        })
        {
            change();
            samples.AddRange(ReadSamples(0.1));
            Assert.Equal(level, samples[^1], 1e-6f);
        }
        Assert.InRange(GetLargestStep([.. samples]), 0, 0.01f);
    }

    [Fact]
    public void The_left_and_right_channels_are_not_mixed()
    {
        Play(new Sound(Sound.Endless, () => stereo =>
        {
            for (var i = 0; i < stereo.Length; i += 2)
            {
                stereo[i] = 0.5f;
                stereo[i + 1] = 0;
            }
        }));
        Assert.Equal([0.5f, 0], ReadSamples(0.1)[^2..]);
    }

    [Fact]
    public void Music_fades_in_and_out()
    {
        Play(new Sound(Sound.Endless, () => stereo => stereo.Fill(0.5f)) { Fade = 1 });
        foreach (var (change, level) in new (Action, float)[]
        {
            (() => { }, 0.5f), (player.Pause, 0), (player.Resume, 0.5f), (player.Stop, 0),
        })
        {
            change();
            Assert.Equal(0.25f, ReadSamples(0.5)[^1], 1e-3f);
            Assert.Equal(level, ReadSamples(0.6)[^1], 1e-3f);
        }
    }

    [Fact]
    public void Without_a_device_sounds_still_advance_and_end()
    {
        var finished = 0;
        player.Finished += () =>
        {
            finished++;
            player.Play();
        };
        Play(CreateConstantSound(0.5f, length: 3));
        host.Step(2.9);
        Assert.True(player.IsPlaying);
        Assert.Equal(2.9, player.Position, 0.001);

        host.Step(0.2);
        Assert.Equal(1, finished);
        host.Step(300);
        Assert.Equal(101, finished);

        Play(CreateConstantSound(0.5f, length: 0.1f));
        host.Step(50);
        player.Stop();

        // A device that is connected now only plays new sounds.
        Assert.All(ReadSamples(0.1), sample => Assert.Equal(0, sample));
        Play(CreateConstantSound(0.3f));
        Assert.Equal(0.3f, ReadSamples(0.1)[^1], 1e-6f);
    }

    [Fact]
    public void With_a_device_a_sound_ends_after_all_of_it_was_played()
    {
        var finished = false;
        player.Finished += () => finished = true;
        Play(CreateConstantSound(0.5f, length: 1));
        Assert.Equal(0.5f, ReadSamples(0.9)[^1], 1e-6f); // the game stands still meanwhile

        host.Step();
        Assert.Equal(0.9, player.Position, 0.001);

        var end = ReadSamples(0.2);
        host.Step();
        Assert.True(finished);
        Assert.False(player.IsPlaying);
        Assert.Equal(0, end[^1]);
        Assert.InRange(GetLargestStep(end), 0, 0.01f);

        // The game is usually a little ahead of the device, which still plays the rest of the sound.
        player.Play();
        ReadSamples(0.9);
        host.Step(1);
        Assert.False(player.IsPlaying);
        Assert.Equal(0.5f, ReadSamples(0.05)[^1], 1e-6f);
    }

    [Fact]
    public void A_device_that_connects_late_plays_the_whole_sound()
    {
        var finished = false;
        player.Finished += () => finished = true;
        Play(CreateConstantSound(0.5f, length: 10));
        host.Step(4);
        for (var i = 0; i < 95; i++)
        {
            Assert.Equal(0.5f, ReadSamples(0.1)[^1], 1e-6f);
            host.Step(0.1);
        }
        Assert.False(finished);

        ReadSamples(0.6);
        host.Step(0.1);
        Assert.True(finished);

        // If the device disappears, the sound still ends on time.
        finished = false;
        player.Play();
        ReadSamples(3);
        host.Step(9.9);
        Assert.False(finished);

        host.Step(0.2);
        Assert.True(finished);
    }

    [Fact]
    public void A_sound_continues_after_a_pause_and_a_loop_restarts()
    {
        player.Loop = true;
        Play(new Sound(1, () =>
        {
            var position = 0; // in samples; the sound gets louder, so that its level shows what has been played
            return stereo =>
            {
                for (var i = 0; i < stereo.Length; i += 2)
                    stereo[i] = stereo[i + 1] = 0.5f * position++ / Mixer.SampleRate;
            };
        }));
        host.Step();
        Assert.Equal(0.25f, ReadSamples(0.5)[^1], 1e-4f);

        player.Pause();
        ReadSamples(3);
        host.Step(3);
        player.Resume();
        Assert.Equal(0.3f, ReadSamples(0.095)[^1], 1e-4f); // the fade of 5 ms was played, too
        Assert.Equal(0.05f, ReadSamples(0.5)[^1], 1e-4f);

        host.Step();
        Assert.Equal(1.1, player.Position, 1e-3);
        Assert.True(player.IsPlaying);
    }

    [Fact]
    public void A_failing_sound_doesnt_affect_others()
    {
        Play(CreateConstantSound(0.3f));
        foreach (var failingSource in new Func<SampleProvider>[]
        {
            () => throw new InvalidOperationException("not begun"), () => _ => throw new InvalidOperationException("broken"),
            () => stereo => stereo.Fill(float.NaN),
        })
        {
            var failing = new Node("broken").Add<SoundPlayer>();
            failing.Sound = new Sound(2, failingSource);
            failing.Play();
        }
        Assert.Equal(0.3f, ReadSamples(0.1)[^1], 1e-6f);
        Assert.Contains(Log.Recent, line => line.Text.Contains("not begun"));
        Assert.Contains(Log.Recent, line => line.Text.Contains("broken"));
    }

    [Fact]
    public void Many_loud_sounds_together_arent_clipped()
    {
        for (var i = 0; i < 40; i++)
        {
            var loudPlayer = new Node("loud").Add<SoundPlayer>();
            loudPlayer.Sound = CreateConstantSound(0.5f);
            loudPlayer.Play();
            var sample = ReadSamples(0.05)[^1];
            Assert.InRange(sample, i == 0 ? 0.4999f : 0.7f, 0.9999f);
        }
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        Play(SampleSounds.Music);
        var buffer = new float[2048];
        for (var i = 0; i < 50; i++)
            Mixer.Read(buffer);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 50; i++)
            Mixer.Read(buffer);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Theory]
    [InlineData(nameof(SampleSounds.Tap), 0.25, 0.15, 0.3, 0.05)]
    [InlineData(nameof(SampleSounds.Music), 15, 0.2, 0.6, 0.05)]
    public void Synthesized_sounds_have_a_moderate_level_and_no_clicks(string name, double length, float lowestPeak,
        float highestPeak, float largestStep)
    {
        Play(name == nameof(SampleSounds.Tap) ? SampleSounds.Tap : SampleSounds.Music);
        var samples = ReadSamples(length);
        Assert.InRange(samples.Max(Math.Abs), lowestPeak, highestPeak);
        Assert.InRange(GetLargestStep(samples), 0, largestStep);
        Assert.InRange(samples.Average(), -0.001f, 0.001f);
    }

    [Fact]
    public void Filters_separate_low_from_high_frequencies()
    {
        foreach (var (pitch, low, band, high) in new[]
        {
            (100, 1f, 0.1f, 0.01f), (1000, 0.5f, 0.5f, 0.5f), (10000, 0.01f, 0.1f, 1f),
        })
        {
            var phase = new Phase();
            var lows = new Filter(1000);
            var bands = new Filter(1000);
            var highs = new Filter(1000);
            var loudest = (Low: 0f, Band: 0f, High: 0f);
            for (var i = 0; i < 4800; i++)
            {
                var sample = Synth.Sine(phase.Advance(pitch));
                var filtered = (lows.LowPass(sample), bands.BandPass(sample), highs.HighPass(sample));
                if (i > 2400)
                    loudest = (Math.Max(loudest.Low, filtered.Item1), Math.Max(loudest.Band, filtered.Item2),
                        Math.Max(loudest.High, filtered.Item3));
            }
            Assert.Equal(low, loudest.Low, 0.03f);
            Assert.Equal(band, loudest.Band, 0.03f);
            Assert.Equal(high, loudest.High, 0.03f);
        }
    }

    [Fact]
    public void Reverb_fades_in_the_given_time()
    {
        var reverb = new Reverb(time: 2, brightness: 1);
        var energy = new double[3];
        for (var i = 0; i < 2.5 * Mixer.SampleRate; i++)
        {
            var (left, right) = reverb.Process(i < 48 ? 1 : 0, i < 48 ? 1 : 0);
            if (i / (Mixer.SampleRate / 4) is var quarter && quarter % 4 == 1)
                energy[quarter / 4] += left * left + right * right;
        }
        // The echo fades by 60 decibels in 2 seconds. The measurements are one second apart.
        Assert.InRange(10 * Math.Log10(energy[0] / energy[1]), 27, 33);
        Assert.InRange(10 * Math.Log10(energy[1] / energy[2]), 27, 33);
    }
}
