using System.Runtime.CompilerServices;

namespace Vorrelund.Tests;

/// <summary>
/// Each run of the tests has the same luck, so that none fails by chance. "LUCK=7 ./test" tries another, in games, servers and matches.
/// </summary>
internal static class Luck
{
    public static int Seed { get; } = int.TryParse(System.Environment.GetEnvironmentVariable("LUCK"), out int seed) ? seed : 0;

    [ModuleInitializer]
    internal static void Fix() => (Game.Seed, Game.AllReadOnDemand) = (Seed, true);
}
