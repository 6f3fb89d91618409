using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>
/// The few OpenGL calls that raylib's thin layer lacks. Its library exports them as variables, which hold them once a window is open.
/// </summary>
internal static unsafe class Gl
{
    public const uint Texture2D = 0x0DE1, ArrayBuffer = 0x8892, StreamDraw = 0x88E0;
    public const uint Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Renderbuffer = 0x8D41;
    public const uint ColorAttachment = 0x8CE0, DepthStencilAttachment = 0x821A, Rgba16F = 0x881A, Depth24Stencil8 = 0x88F0;
    public const uint ColorBit = 0x4000, DepthBit = 0x0100, StencilBit = 0x0400, Nearest = 0x2600, Linear = 0x2601, LinearMipmap = 0x2701;
    public const uint MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, Repeat = 0x2901, ClampToEdge = 0x812F;
    public const uint CompareMode = 0x884C, CompareFunction = 0x884D, CompareToTexture = 0x884E, LessOrEqual = 0x0203, Greater = 0x0204;
    public const int Float = 0x1406, Byte = 0x1400, UnsignedByte = 0x1401;
    private const uint RendererName = 0x1F01, StencilTest = 0x0B90, Always = 0x0207, Equal = 0x0202, Keep = 0x1E00, Replace = 0x1E01;
    private static readonly string[] sSoftware = ["llvmpipe", "softpipe", "SWR", "Software", "Basic Render"];

    public static delegate* unmanaged<uint, void> Clear, DrawBuffer, DepthFunction;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<uint, nint, void*, uint, void> BufferData;
    public static delegate* unmanaged<uint, uint, uint, void> TexParameter;
    public static delegate* unmanaged<uint, uint, void> BindFramebuffer, BindRenderbuffer;
    public static delegate* unmanaged<int, uint*, void> GenRenderbuffers, DeleteRenderbuffers;
    public static delegate* unmanaged<uint, int, uint, int, int, void> RenderbufferStorageMultisample;
    public static delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer;
    public static delegate* unmanaged<void> Finish, Flush;

    /// <summary>
    /// Called thousands of times in a frame, so it skips the switch that lets the collector run meanwhile. Only for functions that return at once
    /// and never call back into C#.
    /// </summary>
    public static delegate* unmanaged[SuppressGCTransition]<uint, int, int, byte, int, nint, void> VertexAttribute;
    private static delegate* unmanaged<uint, byte*> sGetString;
    private static delegate* unmanaged<uint, void> sEnable, sDisable;
    private static delegate* unmanaged<uint, int, uint, void> sStencilFunction;
    private static delegate* unmanaged<uint, uint, uint, void> sStencilOperation;

    public static void Load()
    {
        nint library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        void* Find(string name) => *(void**)NativeLibrary.GetExport(library, "glad_gl" + name);

        Clear = (delegate* unmanaged<uint, void>)Find("Clear");
        DepthFunction = (delegate* unmanaged<uint, void>)Find("DepthFunc");
        DrawBuffer = (delegate* unmanaged<uint, void>)Find("DrawBuffer");
        ClearColor = (delegate* unmanaged<float, float, float, float, void>)Find("ClearColor");
        BufferData = (delegate* unmanaged<uint, nint, void*, uint, void>)Find("BufferData");
        TexParameter = (delegate* unmanaged<uint, uint, uint, void>)Find("TexParameteri");
        BindFramebuffer = (delegate* unmanaged<uint, uint, void>)Find("BindFramebuffer");
        BindRenderbuffer = (delegate* unmanaged<uint, uint, void>)Find("BindRenderbuffer");
        GenRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("GenRenderbuffers");
        DeleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("DeleteRenderbuffers");
        RenderbufferStorageMultisample = (delegate* unmanaged<uint, int, uint, int, int, void>)Find("RenderbufferStorageMultisample");
        FramebufferRenderbuffer = (delegate* unmanaged<uint, uint, uint, uint, void>)Find("FramebufferRenderbuffer");
        BlitFramebuffer = (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("BlitFramebuffer");
        Finish = (delegate* unmanaged<void>)Find("Finish");
        Flush = (delegate* unmanaged<void>)Find("Flush");
        VertexAttribute = (delegate* unmanaged[SuppressGCTransition]<uint, int, int, byte, int, nint, void>)Find("VertexAttribPointer");
        sGetString = (delegate* unmanaged<uint, byte*>)Find("GetString");
        sEnable = (delegate* unmanaged<uint, void>)Find("Enable");
        sDisable = (delegate* unmanaged<uint, void>)Find("Disable");
        sStencilFunction = (delegate* unmanaged<uint, int, uint, void>)Find("StencilFunc");
        sStencilOperation = (delegate* unmanaged<uint, uint, uint, void>)Find("StencilOp");
        var renderer = Marshal.PtrToStringUTF8((nint)sGetString(RendererName)) ?? "";
        IsSoftware = sSoftware.Any(renderer.Contains);
    }

    public enum Stencil { Off, Mark, SpareMarked }

    /// <summary>
    /// What is drawn from now on marks its pixels, or leaves out those that are marked. A framebuffer without a stencil ignores it.
    /// </summary>
    public static void Use(Stencil stencil)
    {
        (stencil == Stencil.Off ? sDisable : sEnable)(StencilTest);
        bool marks = stencil == Stencil.Mark;
        sStencilFunction(marks ? Always : Equal, marks ? 1 : 0, 1);
        sStencilOperation(Keep, Keep, marks ? Replace : Keep);
    }

    /// <summary>From here on all goes into this framebuffer; 0 is the window's.</summary>
    public static void Bind(uint framebuffer, int width, int height)
    {
        BindFramebuffer(Framebuffer, framebuffer);
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>From one framebuffer to the same pixels of another.</summary>
    public static void CopyPixels(uint from, uint to, int width, int height)
    {
        if (from == to) return;
        BindFramebuffer(ReadFramebuffer, from);
        BindFramebuffer(DrawFramebuffer, to);
        BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ColorBit, Nearest);
    }

    /// <summary>How a texture is read between its points and beyond its edges.</summary>
    public static void Filter(uint texture, uint small, uint edges)
    {
        Rlgl.EnableTexture(texture);
        TexParameter(Texture2D, MinFilter, small);
        TexParameter(Texture2D, MagFilter, Linear);
        TexParameter(Texture2D, WrapS, edges);
        TexParameter(Texture2D, WrapT, edges);
        Rlgl.DisableTexture();
    }

    /// <summary>True once a window has been opened.</summary>
    public static bool IsLoaded => sGetString != null;

    /// <summary>True if no GPU draws, but the processor.</summary>
    public static bool IsSoftware { get; private set; }
}
