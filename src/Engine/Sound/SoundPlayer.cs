namespace Verdanova.Engine;

/// <summary>
/// Plays one sound at a time, and stops when its object is deactivated or destroyed. The playing time advances even if there is
/// no sound device, so that the music changes at the same moments on every machine.
/// </summary>
public sealed class SoundPlayer : Component
{
    /// <summary>
    /// The maximum number of seconds that the device can be behind at the end of a sound and still play the rest.
    /// </summary>
    const double MaxLag = 0.25;

    /// <summary>The number of seconds after which the game stops waiting for a device that doesn't request any samples.</summary>
    const double MaxWait = 1;

    Voice? voice;
    double elapsed, played, waitingTime;

    /// <summary>Raised when the sound has played to its end, but not if it was stopped or loops.</summary>
    public event Action? Finished;

    /// <summary>The sound that <see cref="Play"/> starts.</summary>
    public Sound? Sound { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value > 0 ? Math.Min(value, 1) : 0;
            UpdateVoice();
        }
    } = 1;

    public bool Mute
    {
        get;
        set
        {
            field = value;
            UpdateVoice();
        }
    }

    public bool Loop
    {
        get;
        set
        {
            field = value;
            UpdateVoice();
        }
    }

    public bool IsPlaying { get; private set; }

    /// <summary>The playing time in seconds. If the sound loops, this includes all previous repetitions.</summary>
    public double Position => Math.Max(elapsed, voice?.Played ?? 0);

    /// <summary>Plays the sound from the beginning.</summary>
    public void Play()
    {
        Stop();
        if (Sound == null || !IsActive) return;

        voice = new Voice(Sound);
        IsPlaying = true;
        UpdateVoice();
        Mixer.Add(voice);
    }

    public void Pause()
    {
        IsPlaying = false;
        UpdateVoice();
    }

    /// <summary>Continues after a pause.</summary>
    public void Resume()
    {
        IsPlaying = voice != null;
        UpdateVoice();
    }

    public void Stop()
    {
        if (voice != null)
            voice.IsStopped = true;
        voice = null;
        IsPlaying = false;
        elapsed = 0;
        played = 0;
        waitingTime = 0;
    }

    protected override void OnFrame()
    {
        if (!IsPlaying) return;

        elapsed += Time.Step;
        var hasDevicePlayed = voice!.Played > played;
        waitingTime = hasDevicePlayed ? 0 : waitingTime + Time.Step;
        played = voice.Played;
        if (Loop)
        {
            voice.PrepareLoop();
            return;
        }
        if (Position < voice.Length) return;

        // A device that started late or was interrupted can be far behind. The sound isn't cut off in that case.
        var isNearEnd = played > Math.Max(voice.Length - MaxLag, 0);
        if (!isNearEnd && waitingTime < MaxWait) return;

        if (isNearEnd)
            voice = null; // lets the device play the rest
        Stop();
        Finished?.Invoke();
    }

    protected override void OnDisable() => Stop();

    void UpdateVoice()
    {
        if (voice == null) return;

        voice.Volume = Mute ? 0 : Volume;
        voice.IsPaused = !IsPlaying;
        voice.IsLooping = Loop;
    }
}
