using System.Runtime.InteropServices;

namespace Quarnel.Desktop;

/// <summary>
/// Counts left clicks independently of the frame rate. The window library only reports the button state at the start of a frame,
/// so it can miss a whole click on a slow machine, from a trackpad or with synthetic input. macOS keeps a count; on other
/// platforms, a background thread watches the button.
/// </summary>
static partial class QuickClicks
{
    static readonly Lazy<Thread> listener = new(() => new Thread(Run) { IsBackground = true, Name = "Quick clicks" });

    static int count;

    /// <summary>The number of completed clicks so far, anywhere on the screen.</summary>
    public static int Count => OperatingSystem.IsMacOS() ? CountMacClicks() : Volatile.Read(ref count);

    /// <summary>Starts counting. Later calls have no effect.</summary>
    public static void Start()
    {
        if (!OperatingSystem.IsMacOS() && !listener.IsValueCreated) listener.Value.Start();
    }

    static void Run()
    {
        try
        {
            if (OperatingSystem.IsWindows()) PollWindowsButton();
            else if (OperatingSystem.IsLinux()) ReadX11Events();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without these libraries, only clicks that span a frame are detected.
        }
    }

    static void PollWindowsButton()
    {
        // The key state is that of the physical buttons, which left-handed players can swap.
        const int PhysicalLeft = 1, PhysicalRight = 2, AreButtonsSwapped = 23;
        for (var wasDown = false; ; Thread.Sleep(3))
        {
            var isDown = GetAsyncKeyState(GetSystemMetrics(AreButtonsSwapped) != 0 ? PhysicalRight : PhysicalLeft) < 0;
            if (wasDown && !isDown) Interlocked.Increment(ref count);
            wasDown = isDown;
        }
    }

    static int CountMacClicks()
    {
        const int CombinedSession = 0, LeftMouseUp = 2;
        return (int)CGEventSourceCounterForEventType(CombinedSession, LeftMouseUp);
    }

    static unsafe void ReadX11Events()
    {
        const int AllMasterDevices = 1, GenericEvent = 35, RawButtonRelease = 16, LeftButton = 1;
        var display = XOpenDisplay(null);
        if (display == 0) return;
        var bits = stackalloc byte[] { 0, 0, 1 << (RawButtonRelease - 16) };
        var mask = new EventMask { Device = AllMasterDevices, Length = 3, Bits = bits };
        if (XISelectEvents(display, XDefaultRootWindow(display), &mask, 1) != 0) return;
        var next = new XEvent();
        while (XNextEvent(display, &next) == 0)
        {
            if (next.Type != GenericEvent || !XGetEventData(display, &next)) continue;
            if (next.Data->Button == LeftButton) Interlocked.Increment(ref count);
            XFreeEventData(display, &next);
        }
    }

    unsafe struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    unsafe struct XEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport("user32.dll")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32.dll")]
    private static partial int GetSystemMetrics(int index);

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int source, int eventType);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static unsafe partial int XNextEvent(nint display, XEvent* next);

    [LibraryImport("libX11.so.6")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static unsafe partial bool XGetEventData(nint display, XEvent* next);

    [LibraryImport("libX11.so.6")]
    private static unsafe partial void XFreeEventData(nint display, XEvent* next);

    [LibraryImport("libXi.so.6")]
    private static unsafe partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
