using System.Runtime.InteropServices;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// A software renderer allocates and frees many megabytes per frame. By default the C library returns them to the system each
/// time, which costs more than the drawing itself; these options make it keep them.
/// </summary>
static partial class AllocatorSettings
{
    const int TrimThreshold = -1, TopPad = -2, Megabyte = 1 << 20;

    public static void KeepFreedMemory() => IfSupported(() =>
    {
        SetOption(TrimThreshold, 256 * Megabyte);
        SetOption(TopPad, 64 * Megabyte);
    });

    /// <summary>Returns the kept memory to the system once, for example that of the previous map.</summary>
    public static void ReturnFreedMemory() => IfSupported(() => Trim(0));

    static void IfSupported(Action call)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            call();
        }
        catch (EntryPointNotFoundException)
        {
            // Some C libraries lack these functions; they do not trim eagerly either.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint keptBytes);
}
