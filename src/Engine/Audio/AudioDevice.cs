using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>
/// The system's default sound output. It requests samples from the mixer on its own thread, and follows the user's choice of device.
/// </summary>
internal sealed unsafe class AudioDevice : IDisposable
{
    private readonly SDL_AudioStream* _stream;
    private GCHandle<AudioMixer> _mixer;

    private AudioDevice(SDL_AudioStream* stream, GCHandle<AudioMixer> mixer)
    {
        _stream = stream;
        _mixer = mixer;
        SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Returns null on a machine without sound output.</summary>
    public static AudioDevice? Open(AudioMixer mixer)
    {
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = AudioMixer.Channels, freq = AudioMixer.SampleRate };
            var handle = new GCHandle<AudioMixer>(mixer);
            var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle<AudioMixer>.ToIntPtr(handle));
            if (stream != null)
                return new AudioDevice(stream, handle);
            handle.Dispose();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        Log.Info($"[AudioDevice] Playing without sound: {SDL_GetError()}");
        return null;
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(_stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _mixer.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint mixer, SDL_AudioStream* stream, int missingBytes, int allBytes)
    {
        var block = stackalloc float[AudioMixer.BlockSize];
        const int bytes = AudioMixer.BlockSize * sizeof(float);
        for (; missingBytes > 0; missingBytes -= bytes)
        {
            GCHandle<AudioMixer>.FromIntPtr(mixer).Target.Render(new Span<float>(block, AudioMixer.BlockSize));
            SDL_PutAudioStreamData(stream, (nint)block, bytes);
        }
    }
}
