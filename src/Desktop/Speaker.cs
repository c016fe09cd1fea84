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

    /// <summary>Looks for sound devices; the window tells of each one that comes, now or later.</summary>
    public static void FindDevices()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) Log.Warning($"There is no sound: {SDL_GetError()}");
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
                SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
            }
        }
        catch (Exception error)
        {
            Log.Error(error, "playing sounds"); // beyond this method there is nobody to catch it
        }
    }
}
