using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Clicks on Linux: the X server reports them over a connection of our own.</summary>
internal sealed unsafe partial class LinuxClicks : QuickClicks
{
    private const int GenericEvent = 35, RawButtonPress = 15, AllMasters = 1, LeftButton = 1;

    private readonly nint mServer;
    private readonly byte[] mButtons = new byte[16];          // left-handed people have them the other way round

    private LinuxClicks(nint server)
    {
        mServer = server;
        GetPointerMapping(server, mButtons, mButtons.Length);
        int bits = 1 << RawButtonPress;
        var wish = new EventMask { Device = AllMasters, Length = sizeof(int), Bits = (byte*)&bits };
        SelectEvents(server, DefaultRootWindow(server), &wish, 1);
    }

    /// <summary>Null where there is no X server with XInput 2.</summary>
    public static LinuxClicks? Connect()
    {
        try
        {
            int major = 2, minor = 2;
            nint server = Window.OpenDisplay(null);
            return server != 0 && QueryVersion(server, ref major, ref minor) == 0 ? new LinuxClicks(server) : null;
        }
        catch (DllNotFoundException) { return null; }      // without libXi the clicks come from the window alone
    }

    public override bool AnyPress()
    {
        bool any = false;
        while (Pending(mServer) > 0)
        {
            Event news;
            NextEvent(mServer, &news);
            if (news.Type != GenericEvent || GetEventData(mServer, &news) == 0) continue;
            if (news.Kind == RawButtonPress && news.Data->Button is > 0 and <= 16 and var button) any |= mButtons[button - 1] == LeftButton;
            FreeEventData(mServer, &news);
        }
        return any;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }

    private struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    private const string X = "libX11.so.6", Xi = "libXi.so.6";

    [LibraryImport(X, EntryPoint = "XDefaultRootWindow")] private static partial nint DefaultRootWindow(nint server);
    [LibraryImport(X, EntryPoint = "XGetPointerMapping")] private static partial int GetPointerMapping(nint server, byte[] buttons, int length);
    [LibraryImport(X, EntryPoint = "XPending")] private static partial int Pending(nint server);
    [LibraryImport(X, EntryPoint = "XNextEvent")] private static partial int NextEvent(nint server, Event* news);
    [LibraryImport(X, EntryPoint = "XGetEventData")] private static partial int GetEventData(nint server, Event* news);
    [LibraryImport(X, EntryPoint = "XFreeEventData")] private static partial void FreeEventData(nint server, Event* news);
    [LibraryImport(Xi, EntryPoint = "XIQueryVersion")] private static partial int QueryVersion(nint server, ref int major, ref int minor);
    [LibraryImport(Xi, EntryPoint = "XISelectEvents")] private static partial int SelectEvents(nint server, nint window, EventMask* wish, int count);
}
