using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Vorrelund.Forge;

/// <summary>
/// The forge carries its own source text, and that of the engine's helpers which it uses, so it knows when the code of a recipe has changed.
/// </summary>
internal static class OwnCode
{
    private static readonly ConcurrentDictionary<string, string> sVersions = new();

    /// <summary>A hash of all code in these folders of the forge (separated by spaces), and of the versions of the packages that it uses.</summary>
    public static string Version(string folders) => sVersions.GetOrAdd(folders, _ =>
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var own = typeof(OwnCode).Assembly;
        foreach (var name in own.GetManifestResourceNames().Order(StringComparer.Ordinal))
        {
            var folder = name.Split('/', '\\')[0];       // built on Windows, the names have backslashes
            if (!folders.Split(' ').Contains(folder) && !name.EndsWith(".csproj")) continue;
            using var text = own.GetManifestResourceStream(name)!;
            var bytes = new byte[text.Length];
            text.ReadExactly(bytes);
            hash.AppendData(bytes);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    });
}
