namespace Verdanova.Engine;

/// <summary>
/// A single playback of a sound. The main thread sets the desired state, and the thread of the sound device applies it. Neither
/// thread ever waits for the other, because each field is only written by one of them, or is exchanged atomically.
/// </summary>
sealed class Voice(Sound sound)
{
    readonly int fadeFrames = Math.Max((int)(sound.Fade * Mixer.SampleRate), 1);
    readonly long length = float.IsFinite(sound.Length) ? (long)(sound.Length * Mixer.SampleRate) : long.MaxValue;
    SampleProvider samples = sound.Begin();
    SampleProvider? nextLoop;
    long position;
    long played;
    float gain;

    // Only written by the main thread.
    public volatile float Volume;
    public volatile bool IsPaused;
    public volatile bool IsStopped;
    public volatile bool IsLooping;

    /// <summary>
    /// Whether the sound is over and will never produce samples again. Only written by the thread of the sound device.
    /// </summary>
    public volatile bool IsOver;

    public float Length => sound.Length;

    /// <summary>The duration of the samples that the device has received, in seconds.</summary>
    public double Played => Volatile.Read(ref played) / (double)Mixer.SampleRate;

    /// <summary>
    /// Prepares the next repetition of a loop. This has to happen in advance, because sounds can only begin on the main thread.
    /// </summary>
    public void PrepareLoop()
    {
        if (Volatile.Read(ref nextLoop) == null)
            Volatile.Write(ref nextLoop, sound.Begin());
    }

    /// <summary>Adds the next samples of this sound to those that are already in the buffer.</summary>
    public void AddTo(Span<float> stereo, Span<float> scratch)
    {
        while (stereo.Length > 1)
        {
            var shouldBeSilent = IsPaused || IsStopped; // read only once, because the main thread may change them at any time
            if (!TryContinue(shouldBeSilent)) return;

            // A block ends where the final fade-out begins, or where the sound has become silent because it was paused or
            // stopped.
            var fadeOutStart = Math.Max(length - fadeFrames, 0);
            var isEnding = position >= fadeOutStart;
            var blockEnd = isEnding ? length : fadeOutStart;
            var frames = (int)Math.Min(stereo.Length / 2, blockEnd - position);
            if (shouldBeSilent)
                frames = Math.Min(frames, (int)MathF.Ceiling(gain * fadeFrames));

            var block = scratch[..(frames * 2)];
            Fill(block);
            var targetGain = shouldBeSilent || isEnding ? 0 : Volume;
            Mix(block, stereo, targetGain);
            position += frames;
            Volatile.Write(ref played, played + frames);
            stereo = stereo[block.Length..];
        }
    }

    /// <summary>
    /// Begins the next repetition at the end of a loop. Ends any other sound at its end, or when it has faded out after it was
    /// stopped. Returns whether there are samples to add now.
    /// </summary>
    bool TryContinue(bool shouldBeSilent)
    {
        if (IsOver) return false;

        var hasFadedOut = shouldBeSilent && gain == 0;
        if (hasFadedOut)
        {
            if (IsStopped)
                End();
            return false;
        }

        var isAtEnd = position == length;
        if (!isAtEnd) return true;
        if (IsLooping) return TryBeginNextLoop();

        End();
        return false;
    }

    /// <summary>Begins the next repetition. Returns false if the main thread hasn't prepared it yet.</summary>
    bool TryBeginNextLoop()
    {
        var next = Interlocked.Exchange(ref nextLoop, null);
        if (next == null) return false;

        samples = next;
        position = 0;
        return true;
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

    /// <summary>Adds a block of samples to the buffer, while the gain gradually approaches a target.</summary>
    void Mix(ReadOnlySpan<float> block, Span<float> stereo, float targetGain)
    {
        var step = 1f / fadeFrames;
        for (var i = 0; i < block.Length; i += 2)
        {
            gain = gain < targetGain ? Math.Min(gain + step, targetGain) : Math.Max(gain - step, targetGain);
            var left = block[i];
            var right = block[i + 1];
            // Invalid samples are skipped, because a single NaN would silence all sounds.
            if (!float.IsFinite(left + right)) continue;

            stereo[i] += left * gain;
            stereo[i + 1] += right * gain;
        }
    }

    void End()
    {
        samples = Sound.Silence; // releases the memory of delay lines and the like
        IsOver = true;
    }
}
