namespace Verdanova.Engine;

/// <summary>
/// One playing of a sound. The main thread sets what should be, the device's thread follows; each field has one writer, so
/// neither ever waits for the other.
/// </summary>
sealed class Voice(Sound sound)
{
    readonly int fadeFrames = Math.Max((int)(sound.Fade * Mixer.SampleRate), 1);
    readonly long length = float.IsFinite(sound.Length) ? (long)(sound.Length * Mixer.SampleRate) : long.MaxValue;
    SampleProvider samples = sound.Begin();
    SampleProvider? again;
    long place;
    long played;
    float gain;

    // Written by the main thread.
    public volatile float Volume;
    public volatile bool IsPaused;
    public volatile bool IsStopped;
    public volatile bool IsLooping;

    /// <summary>Written by the device's thread: nothing will ever come again.</summary>
    public volatile bool IsOver;

    public float Length => sound.Length;

    /// <summary>Seconds that the device has taken.</summary>
    public double Played => Volatile.Read(ref played) / (double)Mixer.SampleRate;

    /// <summary>The next round has to be begun on the main thread, ahead of time.</summary>
    public void PrepareLoop()
    {
        if (Volatile.Read(ref again) == null) Volatile.Write(ref again, sound.Begin());
    }

    /// <summary>Adds the next samples to what is there.</summary>
    public void AddTo(Span<float> stereo, Span<float> scratch)
    {
        while (stereo.Length > 1 && !IsOver)
        {
            var isSilent = IsPaused || IsStopped;
            if (isSilent && gain == 0)
            {
                if (IsStopped) End();
                return;
            }
            if (place == length)
            {
                if (!IsLooping) End();
                if (!IsLooping || Interlocked.Exchange(ref again, null) is not { } next) return;
                (samples, place) = (next, 0);
            }

            // A block ends where the last moments begin, which fade out, or where a pause has become silent.
            var lastMoments = Math.Max(length - fadeFrames, 0);
            var isEnding = place >= lastMoments;
            var frames = (int)Math.Min(stereo.Length / 2, (isEnding ? length : lastMoments) - place);
            if (isSilent) frames = Math.Min(frames, (int)MathF.Ceiling(gain * fadeFrames));
            var block = scratch[..(frames * 2)];
            Fill(block);
            Mix(block, stereo, isSilent || isEnding ? 0 : Volume);
            place += frames;
            Volatile.Write(ref played, played + frames);
            stereo = stereo[block.Length..];
        }
    }

    void Fill(Span<float> block)
    {
        try
        {
            samples(block);
        }
        catch (Exception error)
        {
            Log.Error(error, "A sound failed");
            samples = Sound.Silence;
            block.Clear();
        }
    }

    void Mix(ReadOnlySpan<float> block, Span<float> stereo, float goal)
    {
        var step = 1f / fadeFrames;
        for (var i = 0; i < block.Length; i += 2)
        {
            gain = gain < goal ? Math.Min(gain + step, goal) : Math.Max(gain - step, goal);
            var (left, right) = (block[i], block[i + 1]);
            // One number that is none would silence everybody.
            if (!float.IsFinite(left + right)) continue;
            stereo[i] += left * gain;
            stereo[i + 1] += right * gain;
        }
    }

    void End()
    {
        samples = Sound.Silence; // lets go of delay lines and the like
        IsOver = true;
    }
}
