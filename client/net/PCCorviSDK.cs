using System.Runtime.InteropServices;

namespace Vorrelund;

/// <summary>The Corvi portal's launcher for PCs. It brings a library, tells the game there who plays, and wants to hear who has logged in.</summary>
public static class PCCorviSDK
{
    public const string DLL_SDK_NAME = "PCCorviSDK";

    /// <summary>Receives the player's launch arguments, "" if there are none. Called on any thread.</summary>
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate void InitResultCallback([MarshalAs(UnmanagedType.LPUTF8Str)] string userInfo);

    /// <summary>False if the game was not started by this launcher.</summary>
    public static bool InitSDK(string appKey, string unionId, InitResultCallback callback)
    {
        // The library keeps only the callback's address, so the collector must not take it.
        Game.Current.Single<List<InitResultCallback>>().Add(callback);
        return Call(() => InitCorviSDK(appKey, unionId, callback));
    }

    public static void SetCorviLogin(string userId, string userName) => Call(() => SetCorviLoginImp(userId, userName));

    private static bool Call(Action entryPoint)
    {
        try
        {
            entryPoint();
            return true;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException or BadImageFormatException)
        {
            Log.Info($"The launcher's library is not there: {error.GetType().Name}");
            return false;
        }
    }

    [DllImport(DLL_SDK_NAME)]
    private static extern void InitCorviSDK([MarshalAs(UnmanagedType.LPUTF8Str)] string appKey, [MarshalAs(UnmanagedType.LPUTF8Str)] string unionId,
        InitResultCallback callback);

    [DllImport(DLL_SDK_NAME, EntryPoint = "SetCorviLogin")]
    private static extern void SetCorviLoginImp([MarshalAs(UnmanagedType.LPUTF8Str)] string userId,
        [MarshalAs(UnmanagedType.LPUTF8Str)] string userName);
}
