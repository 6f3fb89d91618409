using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Clicks on macOS: the system counts the presses of the whole desktop.</summary>
internal sealed partial class MacClicks : QuickClicks
{
    private const int WholeSession = 0, LeftMouseDown = 1;      // kCGEventSourceStateCombinedSessionState, kCGEventLeftMouseDown

    private uint mCount = Count(WholeSession, LeftMouseDown);

    public override bool AnyPress()
    {
        uint former = mCount;
        mCount = Count(WholeSession, LeftMouseDown);
        return mCount != former;
    }

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics", EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint Count(int source, uint kind);
}
