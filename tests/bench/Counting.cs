/*
 * Swaps pointers to OpenGL functions, in raylib and in Gl, for functions that add up calls and
 * triangles or do nothing. The constructor swaps and Dispose puts the old pointers back; the
 * totals are read in between. They are static because the replacements are called from native
 * code, without an instance. Creating an instance does not clear them: that takes a call of Reset.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Bench;

/// <summary>While it lives, nothing is drawn: calls into OpenGL that draw are counted instead, so that the time is ours alone.</summary>
internal sealed unsafe class Counting : IDisposable
{
    /// <summary>
    /// The address of each pointer variable in the library, with the value it held before the swap.
    /// </summary>
    private readonly List<(nint Place, nint Function)> mReal = [];
    /// <summary>
    /// Field initialisers run before the constructor's body, so this and the next field still get
    /// the functions from before the swap.
    /// </summary>
    private readonly delegate* unmanaged<uint, void> mClear = Gl.Clear;
    private readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> mBlit = Gl.BlitFramebuffer;

    public static bool Active { get; private set; }
    public static int Calls { get; private set; }
    public static int Triangles { get; private set; }

    public static void Reset() => (Calls, Triangles) = (0, 0);

    public Counting()
    {
        nint library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        Replace("DrawElements", (nint)(delegate* unmanaged<uint, int, uint, void*, void>)&Elements);
        Replace("DrawElementsInstanced", (nint)(delegate* unmanaged<uint, int, uint, void*, int, void>)&Instances);
        Replace("DrawArrays", (nint)(delegate* unmanaged<uint, int, int, void>)&Arrays);
        Replace("Clear", (nint)(delegate* unmanaged<uint, void>)&Nothing);
        Gl.Clear = &Nothing;
        Gl.BlitFramebuffer = &NoBlit;
        Active = true;

        void Replace(string name, nint function)
        {
            // The export is a variable that holds the function's address, so it is read and
            // overwritten through a pointer.
            nint place = NativeLibrary.GetExport(library, "glad_gl" + name);
            mReal.Add((place, *(nint*)place));
            *(nint*)place = function;
        }
    }

    public void Dispose()
    {
        foreach (var (place, function) in mReal) *(nint*)place = function;
        Gl.Clear = mClear;
        Gl.BlitFramebuffer = mBlit;
        Active = false;
    }

    private static void Count(int corners, int copies)
    {
        Calls++;
        // Three corners make a triangle: 36 corners in 5 copies count as 60.
        Triangles += corners / 3 * copies;
    }

    [UnmanagedCallersOnly] private static void Elements(uint mode, int count, uint type, void* first) => Count(count, 1);
    [UnmanagedCallersOnly] private static void Instances(uint mode, int count, uint type, void* first, int copies) => Count(count, copies);
    [UnmanagedCallersOnly] private static void Arrays(uint mode, int first, int count) => Count(count, 1);
    [UnmanagedCallersOnly] private static void Nothing(uint what) { }
    [UnmanagedCallersOnly] private static void NoBlit(int a, int b, int c, int d, int e, int f, int g, int h, uint what, uint how) { }
}
