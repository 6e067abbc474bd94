using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Plays the mixer's output on the system's sound device. Without one, the game is silent.</summary>
sealed unsafe class SoundDevice : IDisposable
{
    const ulong MillisecondsPerSecond = 1000;
    /// <summary>In milliseconds. Some devices take a while until they request the first samples.</summary>
    const ulong RequestTimeout = 3 * MillisecondsPerSecond;

    SDL_AudioStream* stream;
    /// <summary>The system's audio driver; null if there was no sound device.</summary>
    readonly string driver;
    ulong nextCheckTime;
    static ulong lastRequestTime;

    public SoundDevice()
    {
        AlsaLog.Silence();
        // The garbage collector or a busy computer may stop the mixer for a moment, which the buffer has to bridge.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "4096");
        if (Open()) driver = SDL_GetCurrentAudioDriver();
        else Log.Warning($"No sound: {SDL_GetError()}");
    }

    bool Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Sound.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null) return false;
        Mixer.HasDevice = true;
        Volatile.Write(ref lastRequestTime, SDL_GetTicks());
        SDL_ResumeAudioStreamDevice(stream);
        return true;
    }

    /// <summary>Reopens the sound device if it was lost, for example because the system has restarted its sound server: the game would stay silent otherwise. Checks once per second.</summary>
    public void ReconnectIfLost()
    {
        if (driver == null || SDL_GetTicks() < nextCheckTime) return;
        if (!IsConnected())
        {
            Dispose();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            // Trying other drivers would take time and print errors.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
            Open();
        }
        nextCheckTime = SDL_GetTicks() + MillisecondsPerSecond;
    }

    /// <summary>Whether the device is still connected and requests samples. Searching the list is not enough: devices of a stopped server may stay in it.</summary>
    bool IsConnected()
    {
        if (stream == null || SDL_GetTicks() > Volatile.Read(ref lastRequestTime) + RequestTimeout) return false;
        string deviceName = SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream));
        using var devices = SDL_GetAudioPlaybackDevices();
        for (int i = 0; i < (devices?.Count ?? 0); i++)
            if (SDL_GetAudioDeviceName(devices[i]) == deviceName) return true;
        return false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int bytes, int __)
    {
        const int ChunkSize = 4096;
        Volatile.Write(ref lastRequestTime, SDL_GetTicks());
        float* samples = stackalloc float[ChunkSize];
        for (int remaining = bytes / sizeof(float); remaining > 0; remaining -= ChunkSize)
        {
            int count = Math.Min(remaining, ChunkSize);
            Mixer.Fill(new Span<float>(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }

    public void Dispose()
    {
        if (stream == null) return;
        SDL_DestroyAudioStream(stream);
        stream = null;
        Mixer.HasDevice = false;
    }
}
