using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Plays what the mixer adds up, on the sound device's own thread.</summary>
static unsafe class Speaker
{
    /// <summary>Follows the system's choice of device from then on; without one, the game is silent.</summary>
    public static void TryOpen()
    {
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        var stream = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)
            ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Feed, 0)
            : null;
        if (stream == null) Log.Warning($"There is no sound: {SDL_GetError()}");
        else SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint data, SDL_AudioStream* stream, int needed, int total)
    {
        const int Most = 1024;
        var samples = stackalloc float[Most];
        for (var left = needed / sizeof(float); left > 0; left -= Most)
        {
            var count = Math.Min(left, Most);
            Mixer.Read(new Span<float>(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }
}
