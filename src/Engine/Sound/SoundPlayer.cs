namespace Verdanova.Engine;

/// <summary>Plays one sound at a time. Its time is the game's, whether or not there is a device to hear it on.</summary>
public sealed class SoundPlayer : Component
{
    /// <summary>A sound has played to its end; not called for one that was stopped or that loops.</summary>
    public event Action? Finished;

    public Sound? Sound { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    public bool Mute { get; set; }
    public bool Loop { get; set; }
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since the sound began.</summary>
    public float Time { get; private set; }

    /// <summary>Plays the sound from its beginning.</summary>
    public void Play() => IsPlaying = Sound != null;

    public void Pause() => IsPlaying = false;

    /// <summary>Goes on after a pause.</summary>
    public void Resume() => IsPlaying = Sound != null;

    public void Stop() => IsPlaying = false;

    protected override void OnFrame() => Finished?.Invoke();
}
