using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Plays what the mixer adds up, on the sound device's own thread.</summary>
static unsafe class AudioOutput
{
    /// <summary>Between looks for the sound server, in milliseconds.</summary>
    const ulong ShortestPause = 2000;

    static SDL_AudioStream* stream;
    static ulong pause = ShortestPause, nextLook = ulong.MaxValue;
    static volatile bool isEnding;
    static float level = 1;

    /// <summary>Looks for sound devices; the window tells of each one that comes, now or later.</summary>
    public static void FindDevices()
    {
        // More than usual: with less, the music stutters while the processor is busy. PulseAudio has only this ready, all others
        // have it twice.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, OperatingSystem.IsLinux() ? "3072"u8 : "2048"u8);
        // PipeWire would be asked first. But it answers as PulseAudio, too, and only so is its end heard of.
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio,pipewire,alsa"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) Log.Warning($"There is no sound: {SDL_GetError()}");
    }

    /// <summary>There is a device. Once open, the sound follows the system's choice among all of them by itself.</summary>
    public static void Open()
    {
        if (stream != null) return;
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Feed, 0);
        if (stream == null)
        {
            Log.Warning($"There is no sound: {SDL_GetError()}");
            return;
        }
        SDL_ResumeAudioStreamDevice(stream);
        nextLook = 0;
    }

    /// <summary>
    /// When a sound server ends, all devices are gone, and nobody tells when it has begun anew. So it is looked for, in ever longer
    /// pauses, as there may be none.
    /// </summary>
    public static void ReconnectIfLost()
    {
        var now = SDL_GetTicks();
        if (now < nextLook) return;
        int devices;
        SDL_free(SDL_GetAudioPlaybackDevices(&devices));
        pause = devices > 0 ? ShortestPause : pause * 2;
        nextLook = now + pause;
        if (devices > 0) return;
        // By any other way, a device would be found that is the lost server's, and silent.
        if (SDL_GetCurrentAudioDriver() is { } driver) SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Before the program ends: cut off in the middle of a wave, the music would click.</summary>
    public static void End()
    {
        isEnding = true;
        if (stream != null) SDL_Delay(100);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint data, SDL_AudioStream* stream, int needed, int total)
    {
        const int Most = 1024;
        var samples = stackalloc float[Most];
        try
        {
            for (var left = needed / sizeof(float); left > 0; left -= Most)
            {
                var count = Math.Min(left, Most);
                Mixer.Read(new Span<float>(samples, count));
                for (var i = 0; isEnding && i < count; i++) samples[i] *= level = Math.Max(level - 5e-4f, 0);
                SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
            }
        }
        catch (Exception error)
        {
            Log.Error(error, "playing sounds"); // beyond this method there is nobody to catch it
        }
    }
}
