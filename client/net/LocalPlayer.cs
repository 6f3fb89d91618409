using System.Security.Cryptography;
using System.Text;

namespace Vorrelund;

/// Who plays here.
public class LocalPlayer
{
    public static LocalPlayer Instance => Game.Current.Single<LocalPlayer>();

    private readonly CachedLocalPlayerInfo mCachedInfo = new();
    private string? mDeviceHash;

    /// Names this device without telling its identifier: the account of players who have no other.
    public static string deviceHash => Instance.mDeviceHash ??= Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Device.Identifier)));

    public CachedLocalPlayerInfo GetCachedInfo() => mCachedInfo;
}

/// What the last login was made with. It survives the way back to the login screen.
public class CachedLocalPlayerInfo
{
    public ushort mLastLoginServer = Defines.INVALID_SERVER_ID;
    public string mLastLoginAccount = "";
    public string mLastLoginAccountChannel = "";
    public string[] mLastLoginAccountTags = [];
}
