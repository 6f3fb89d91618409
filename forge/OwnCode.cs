using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Vorrelund.Forge;

/// The forge carries its own source text, so it knows when the code of a recipe has changed.
internal static class OwnCode
{
    private static readonly ConcurrentDictionary<string, string> sVersions = new();

    /// A hash of all code in a folder of the forge, and of the versions of the packages that it uses.
    public static string Version(string folder) => sVersions.GetOrAdd(folder, _ =>
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var own = typeof(OwnCode).Assembly;
        foreach (var name in own.GetManifestResourceNames().Order(StringComparer.Ordinal))
        {
            if (!name.StartsWith(folder + "/") && !name.EndsWith(".csproj")) continue;
            using var text = own.GetManifestResourceStream(name)!;
            var bytes = new byte[text.Length];
            text.ReadExactly(bytes);
            hash.AppendData(bytes);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    });
}
