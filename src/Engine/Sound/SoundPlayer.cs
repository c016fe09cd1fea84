namespace Verdanova.Engine;

/// <summary>
/// Plays one sound at a time, and ends with its object. It keeps the game's time whether or not a device takes the samples:
/// on a machine without sound the music changes at the same moments.
/// </summary>
public sealed class SoundPlayer : Component
{
    /// <summary>How far the device may be behind at the end and still play the rest.</summary>
    const double Lag = 0.25;

    /// <summary>After so long a device that takes nothing isn't waited for.</summary>
    const double Patience = 1;

    Voice? voice;
    double elapsed, heard, waited;

    /// <summary>The sound has played to its end; not called for one that was stopped or that loops.</summary>
    public event Action? Finished;

    /// <summary>What <see cref="Play"/> plays next.</summary>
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

    /// <summary>Seconds since the beginning, all rounds of a loop together.</summary>
    public double Position => Math.Max(elapsed, voice?.Played ?? 0);

    /// <summary>Plays the sound from its beginning.</summary>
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

    /// <summary>Goes on after a pause.</summary>
    public void Resume()
    {
        IsPlaying = voice != null;
        UpdateVoice();
    }

    public void Stop()
    {
        if (voice != null) voice.IsStopped = true;
        voice = null;
        IsPlaying = false;
        (elapsed, heard, waited) = (0, 0, 0);
    }

    protected override void OnFrame()
    {
        if (!IsPlaying) return;
        elapsed += Time.Step;
        waited = voice!.Played > heard ? 0 : waited + Time.Step;
        heard = voice.Played;
        if (Loop) voice.PrepareLoop();
        if (Loop || Position < voice.Length) return;
        // A device that came late or stumbled is far behind: the music isn't cut off for that.
        var isNearEnd = heard > Math.Max(voice.Length - Lag, 0);
        if (!isNearEnd && waited < Patience) return;
        if (isNearEnd) voice = null; // the device is about to take the rest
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
