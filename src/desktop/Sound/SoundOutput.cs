using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Sound;

/// <summary>Plays the mixer's output on the default audio device. The game runs silently if there is none.</summary>
sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>Static because the device requests samples on its own thread through a static callback.</summary>
    static SoundMixer? activeMixer;

    readonly AudioStream stream;

    public SoundOutput(SoundMixer mixer)
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        activeMixer = mixer;
        mixer.HasOutput = true;
        stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    public void Dispose()
    {
        if (activeMixer == null) return;
        activeMixer.HasOutput = false;
        activeMixer = null;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames) => activeMixer?.Mix(new Span<float>(samples, (int)frames * 2));
}
