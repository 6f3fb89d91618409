using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Vorrelund.Tests.LongestFirst", "Vorrelund.Tests")]

namespace Vorrelund.Tests;

/// <summary>Classes run side by side. Those that play long begin first, or the last of them would run alone.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    private static readonly string[] sLong =
    [
        nameof(PlayTests), nameof(RandomRequestTests), nameof(DrillTests), nameof(TwoPlayersTests), nameof(WallTests), nameof(SurvivalBattleTests),
        nameof(PlannedMapTests), nameof(BooksTests), "GalleryTests", nameof(FightTests), nameof(BattleTests), nameof(DrivingTests),
        nameof(PartnerTests), nameof(BattleLinkTests), nameof(SkinBrowserTests),
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections)
        => collections.OrderBy(
            collection => Array.FindIndex(sLong, name => collection.DisplayName.EndsWith(name)) is >= 0 and var rank ? rank : sLong.Length);
}
