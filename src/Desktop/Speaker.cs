using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Plays what the mixer adds up, on the sound device's own thread.</summary>
static unsafe class Speaker
{
    static SDL_AudioStream* stream;
    static volatile bool isEnding;
    static float level = 1;

    /// <summary>Looks for sound devices; the window tells of each one that comes, now or later.</summary>
    public static void FindDevices()
    {
        // Twice what is usual, 43 ms: with less, the music stutters while the processor is busy.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) Log.Warning($"There is no sound: {SDL_GetError()}");
    }

    /// <summary>The player is back. A sound server that has ended and begun anew tells nobody: it has to be looked for.</summary>
    public static void LookAgain()
    {
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        if (count > 0 || stream == null) return;
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        FindDevices();
    }

    /// <summary>There is a device. Once open, the sound follows the system's choice among all of them by itself.</summary>
    public static void Open()
    {
        if (stream != null) return;
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Feed, 0);
        if (stream == null) Log.Warning($"There is no sound: {SDL_GetError()}");
        else SDL_ResumeAudioStreamDevice(stream);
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
