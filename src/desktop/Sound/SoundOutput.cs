using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Sound;

/// <summary>Plays on this computer's loudspeakers what the game's mixer adds up. Without any there is silence, nothing else.</summary>
sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>The device asks for samples from a thread of its own and can only call a static method.</summary>
    static SoundMixer? heard;

    readonly AudioStream stream;

    public SoundOutput(SoundMixer mixer)
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        heard = mixer;
        mixer.HasOutput = true;
        stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    public void Dispose()
    {
        if (heard == null) return;
        heard.HasOutput = false;
        heard = null;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames) => heard?.Mix(new Span<float>(samples, (int)frames * 2));
}
