using System.Runtime.InteropServices;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Where no graphics card draws, the processor does, and takes and frees many megabytes in every frame. By default the C
/// library gives them back to the system each time, which costs more than all of the drawing; this has it keep them.
/// </summary>
static partial class MemoryHabits
{
    const int TrimThreshold = -1, TopPad = -2, Megabyte = 1 << 20;

    public static void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetOption(TrimThreshold, 256 * Megabyte);
            SetOption(TopPad, 64 * Megabyte);
        }
        catch (EntryPointNotFoundException)
        {
            // Some systems have a C library without these options, and without the habit.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
