using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>
/// The machine's loudspeakers, which fetch the mix on a thread of their own. When they are unplugged, the system's next
/// ones take over, or the mix goes on unheard.
/// </summary>
static unsafe class AudioDevice
{
    static readonly Vector2[] buffer = new Vector2[512];
    static Task<nint>? opening;

    static AudioDevice() => App.OnReset(Close);

    /// <summary>Whether the device drives the mixer, or is about to. Otherwise the clock does.</summary>
    public static bool IsOn => opening is { } task && (!task.IsCompleted || task.Result != 0);

    /// <summary>Opens the device on another thread, since that takes a while; sounds wait for it.</summary>
    public static void Open() => opening ??= Task.Run(Connect);

    public static void Close()
    {
        var stream = opening?.Result ?? 0;
        opening = null;
        if (stream == 0) return;
        SDL_DestroyAudioStream((SDL_AudioStream*)stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static nint Connect()
    {
        var format = Mixer.Format;
        SDL_AudioStream* stream = null;
        var isReady = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (isReady) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream != null)
        {
            SDL_ResumeAudioStreamDevice(stream);
            return (nint)stream;
        }
        Log.Warning($"No sound: {SDL_GetError()}");
        if (isReady) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int wanted, int total)
    {
        fixed (Vector2* data = buffer)
            for (var frames = wanted / sizeof(Vector2); frames > 0; frames -= buffer.Length)
            {
                var part = buffer.AsSpan(0, Math.Min(frames, buffer.Length));
                Sound.Mixer.Mix(part);
                SDL_PutAudioStreamData(stream, (nint)data, part.Length * sizeof(Vector2));
            }
    }
}
