using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>
/// The connection to the sound device. It asks for samples on a thread of its own; where there is none, nobody asks and the game goes on.
/// </summary>
internal sealed unsafe partial class Speaker : IDisposable
{
    private static Mixer? sMixer;                // the process has one device

    private AudioStream mStream;

    public void Open(Mixer mixer)
    {
        HushAlsa();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound device; the game is silent.");
            return;
        }
        const float RaylibsCentre = 0.6875f;     // it turns a stream in the middle down by so much
        sMixer = mixer;
        mStream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamVolume(mStream, 1 / RaylibsCentre);
        Raylib.SetAudioStreamCallback(mStream, &Fill);
        Raylib.PlayAudioStream(mStream);
    }

    /// <summary>Closing waits for the sound server, in vain if that has ended meanwhile. The player should not.</summary>
    public void Dispose()
    {
        if (sMixer == null) return;
        sMixer = null;
        Task.Run(() =>
        {
            Raylib.UnloadAudioStream(mStream);
            Raylib.CloseAudioDevice();
        }).Wait(TimeSpan.FromSeconds(1));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames)
    {
        var stereo = new Span<float>(samples, (int)frames * 2);
        if (sMixer is not { } mixer)
        {
            stereo.Clear();
            return;
        }
        mixer.Mix(stereo);
        mixer.Requested = Stopwatch.GetTimestamp();
    }

    /// <summary>Linux's sound library writes some 30 lines to the console where there is no device.</summary>
    private static void HushAlsa()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetErrorHandler(&Ignore); }
        catch (DllNotFoundException) { }         // then nothing is written either
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
