using System.Runtime.InteropServices;

namespace Quarnel.Server;

/// <summary>
/// Ends the program when the system asks it to, also by closing its terminal. Windows kills the process as soon as a signal has
/// been handled, so that takes until the object is disposed, which must happen after the last save.
/// </summary>
public sealed class ShutdownSignals : IDisposable
{
    readonly ManualResetEventSlim saved = new();
    PosixSignalRegistration[] registrations = [];

    public void Listen(Action end)
    {
        registrations =
        [
            PosixSignalRegistration.Create(PosixSignal.SIGINT, Handle),
            PosixSignalRegistration.Create(PosixSignal.SIGTERM, Handle),
            PosixSignalRegistration.Create(PosixSignal.SIGHUP, Handle),
        ];

        void Handle(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end();
            saved.Wait();
        }
    }

    public void Dispose()
    {
        saved.Set();
        foreach (var registration in registrations) registration.Dispose();
    }
}
