using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>Plays the output of the mixer on the thread of the sound device.</summary>
static unsafe class AudioOutput
{
    /// <summary>The shortest time between two checks for the sound server, in milliseconds.</summary>
    const ulong MinCheckInterval = 2000;

    static SDL_AudioStream* stream;
    static ulong checkInterval = MinCheckInterval, nextCheck = ulong.MaxValue;
    static volatile bool isEnding;
    static float volume = 1;

    /// <summary>
    /// Starts looking for sound devices. For each device that is found, now or later, the window gets an event and calls
    /// <see cref="Open"/>.
    /// </summary>
    public static void FindDevices()
    {
        // The buffer is larger than usual, because the music would otherwise stutter while the processor is busy. PulseAudio
        // keeps only one buffer of this size ready, while all others keep two.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, OperatingSystem.IsLinux() ? "3072"u8 : "2048"u8);
        // By default, SDL tries PipeWire first. PulseAudio comes first here, because only with PulseAudio does SDL notice when
        // the sound server ends. PipeWire supports PulseAudio programs, too.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio,pipewire,alsa"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            Log.Warning($"Sound isn't available: {SDL_GetError()}");
    }

    /// <summary>
    /// Starts playing, now that there is a device. From then on, the sound automatically follows the system's choice of device.
    /// </summary>
    public static void Open()
    {
        if (stream != null) return;

        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &ProvideSamples, 0);
        if (stream == null)
        {
            Log.Warning($"Sound isn't available: {SDL_GetError()}");
            return;
        }
        SDL_ResumeAudioStreamDevice(stream);
        nextCheck = 0;
    }

    /// <summary>
    /// Reconnects to the sound server if it has ended. All devices are gone then, and nothing reports when the server starts
    /// again. So this method checks for it, but less and less often, because there may be no server anymore.
    /// </summary>
    public static void ReconnectIfLost()
    {
        var now = SDL_GetTicks();
        if (now < nextCheck) return;

        int devices;
        SDL_free(SDL_GetAudioPlaybackDevices(&devices));
        checkInterval = devices > 0 ? MinCheckInterval : checkInterval * 2;
        nextCheck = now + checkInterval;
        if (devices > 0) return;

        // The same driver has to be used again. Any other would find a device of the lost server, which stays silent.
        if (SDL_GetCurrentAudioDriver() is { } driver)
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>
    /// Fades out the sound before the program ends. If the music stopped in the middle of a wave, there would be a click.
    /// </summary>
    public static void End()
    {
        isEnding = true;
        if (stream != null)
            SDL_Delay(100);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void ProvideSamples(nint data, SDL_AudioStream* stream, int neededBytes, int totalBytes)
    {
        const int BlockSize = 1024;
        var samples = stackalloc float[BlockSize];
        try
        {
            for (var remaining = neededBytes / sizeof(float); remaining > 0; remaining -= BlockSize)
            {
                var block = new Span<float>(samples, Math.Min(remaining, BlockSize));
                Mixer.Read(block);
                if (isEnding)
                    FadeOut(block);
                SDL_PutAudioStreamData(stream, (nint)samples, block.Length * sizeof(float));
            }
        }
        catch (Exception error)
        {
            Log.Error(error, "Playing sounds"); // outside this method, nothing could catch the exception
        }
    }

    static void FadeOut(Span<float> samples)
    {
        const float Step = 5e-4f;
        foreach (ref var sample in samples)
        {
            volume = Math.Max(volume - Step, 0);
            sample *= volume;
        }
    }
}
