using System.Security.Cryptography;

namespace Vorrelund.Server;

internal static class Secrets
{
    /// <summary>A number that admits whoever shows it: never 0, and not to be guessed from the ones before.</summary>
    public static uint Make() => (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);
}
