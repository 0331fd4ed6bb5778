using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Quarnel.Desktop;

/// <summary>What the game needs from Windows itself.</summary>
[SupportedOSPlatform("windows")]
static partial class WindowsCalls
{
    const uint ErrorIcon = 0x10, InForeground = 0x10000;

    /// <summary>Shows the system's message box, which also works without OpenGL.</summary>
    public static void ShowMessage(string message) => _ = MessageBox(0, message, "Quarnel", ErrorIcon | InForeground);

    /// <summary>
    /// Closes the console that Windows opens for a program which was not started from one. A terminal that other programs share
    /// stays open.
    /// </summary>
    public static void ReleaseOwnConsole()
    {
        if (GetConsoleProcessList(new uint[2], 2) == 1) FreeConsole();
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint type);

    [LibraryImport("kernel32")]
    private static partial uint GetConsoleProcessList([Out] uint[] processes, uint count);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool FreeConsole();
}
