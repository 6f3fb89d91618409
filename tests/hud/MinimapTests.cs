using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>What the maps of a battle tell the player, who stands in the middle of the land.</summary>
public sealed class MinimapTests : IDisposable
{
    private readonly SmallBattle mBattle = new([1, 2, 1], BattleMode.BM_SURVIVAL_DUO);
    private readonly GUIEntityMinimap mMap;

    public MinimapTests()
    {
        GUISystem.Instance.Initialise();
        var pictures = AssetBundleManager.Instance.Load(AssetBundleNames.GUI);
        Game.Current.Until(() => { AssetBundleManager.Instance.Update(0); return !pictures.IsWaiting() && !pictures.IsLoading(); });
        mMap = GUISystem.Instance.AddEntity<GUIEntityMinimap>();
        mMap.Setup(mBattle.Battle);
    }

    public void Dispose() => mBattle.Dispose();

    private static Node Bar => Scene.Canvas.Search("SafeZoneNotice")!;
    private static string Clock => Bar.Get<Text>("RemainTime") is { Enabled: true } text ? text.Content : "";

    /// <summary>The battle's server says something, and then some seconds pass.</summary>
    private void Hear(byte[] packet, float seconds)
    {
        mBattle.Hear(packet);
        mBattle.Frames(1, seconds);
        mMap.Update(seconds);
    }

    [Fact]
    public void TheBarShowsHowTheZoneCloses()
    {
        mMap.Update(0);
        Assert.False(Bar.Active);
        Hear(Packet(NetMessage.MSG_SAFE_ZONE_SPAWN, BattleWire.Body(0f, 0f, 0f, 100f), BattleWire.Body(50f, 0f, 0f, 20f), 89.9f), 0.95f);
        Assert.Equal(("01:29", 7f), (Clock, Bar.Get("Background/Progress").Width));
        Assert.Equal("30m", Bar.Get<Text>("RunNotice/RemainDistance").Content);
        Hear(Packet(NetMessage.MSG_SAFE_ZONE_SHRINK, 4f), 2);
        Assert.Equal(("", 91f), (Clock, Bar.Get("Background/Progress").Width));

        // After the last one it stays closed.
        Hear(Packet(NetMessage.MSG_SAFE_ZONE_STOP), 1);
        Assert.Equal(("", 175f), (Clock, Bar.Get("Background/Progress").Width));
    }

    [Fact]
    public void OnlyHisTeamIsMarkedAndHisPartnerLiesOverHim()
    {
        var marks = Scene.Canvas.Search("Minimap")!.Get("Map/MapContent/ItemGroup").Children;
        Assert.Equal(["1", "2"], marks.Select(mark => mark.Get<Text>("Direction/TeamPosition").Content));
        Assert.Equal([true, false], marks.Select(mark => mark.Get<Image>("Direction/View").Enabled));
    }
}
