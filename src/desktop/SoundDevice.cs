using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Lets the system's loudspeakers ask the mixer for what they need. Without any the game is silent.</summary>
sealed unsafe class SoundDevice : IDisposable
{
    readonly SDL_AudioStream* stream;

    public SoundDevice()
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Sound.Rate };
        QuietAlsa.Begin();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, 0);
        if (stream == null)
        {
            Log.Warning($"No sound: {SDL_GetError()}");
            return;
        }
        Mixer.HasDevice = true;
        SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int bytes, int __)
    {
        const int Most = 4096;
        float* samples = stackalloc float[Most];
        for (int rest = bytes / sizeof(float); rest > 0; rest -= Most)
        {
            int count = Math.Min(rest, Most);
            Mixer.Fill(new Span<float>(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }

    public void Dispose()
    {
        if (stream == null) return;
        SDL_DestroyAudioStream(stream);
        Mixer.HasDevice = false;
    }
}
