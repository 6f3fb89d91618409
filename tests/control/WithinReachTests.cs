using Vorrelund.Gallery;
using static Vorrelund.Gallery.GamepadExhibit;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>What the player carries, and what he finds beside him: loot, doors, a partner on the ground.</summary>
public sealed class WithinReachTests : ControlTests<GamepadExhibit>
{
    private const uint Crate = 70;

    public WithinReachTests(InBattle<GamepadExhibit> battle) : base(battle)
    {
        Battle.RemoveLoot(Crate);
        Equip(Unit);
        Play(200);
    }

    private static Battle Battle => Unit.GetBattle();

    private static void Lay(bool dropped, params (ItemType Type, uint Kind)[] items)
    {
        var loot = Battle.AddLoot(Crate, dropped);
        loot.SetPosition(Unit.GetPosition() + Vector3.UnitX);
        foreach (var (index, (type, kind)) in items.Index()) Give(Unit, loot.AddSlot(null), 9200 + (uint)index, type, kind);
        Battle.HandleLootAdded(loot);
    }

    private ushort HearLootedSlot(int frames) => BitConverter.ToUInt16(Assert.Single(Play(frames)).Packet, 8);

    [Fact]
    public void HePicksUpAmmunitionFirstAndTheNextThingWhenTheServerHasAnswered()
    {
        Lay(dropped: false, (ItemType.IT_MELEE, 2), (ItemType.IT_THROWABLE, 1), (ItemType.IT_AMMUNITION, 2));
        Assert.Equal(2, HearLootedSlot(160));
        Say(NetMessage.MSG_LOOT, Unit.GetID(), Crate, (ushort)2, (ushort)ItemSlotType.IST_STORAGE, (ushort)0, (ushort)5, new byte[8]);
        Assert.Equal(0, HearLootedSlot(20));
    }

    [Fact]
    public void AfterADropHeLeavesEverythingUntilHeHasWalkedAway()
    {
        Lay(dropped: true, (ItemType.IT_MELEE, 2));
        Assert.Empty(Play(60));

        Utility.GetLocalController()!.HandleUnitDropItem();
        Lay(dropped: false, (ItemType.IT_MELEE, 2));
        Assert.Empty(Play(300));
        var position = Unit.GetPosition();
        Unit.SetPosition(position + Vector3.UnitX * 5.1f, true);
        Play(1);
        Unit.SetPosition(position, true);
        Assert.Equal(0, HearLootedSlot(20));
    }

    [Fact]
    public void ADoorOpensOnceWhenHeReachesItAndClosesByTheKey()
    {
        var doorway = Battle.GetDoorways().Values.First();
        Unit.SetPosition(doorway.GetPosition() + new Vector3(1.5f, 0, 1.5f), true);
        Assert.Equal(Packet(NetMessage.MSG_OPEN_DOOR, doorway.GetID()), Assert.Single(Play(60)).Packet);
        Say(NetMessage.MSG_OPEN_DOOR, Unit.GetID(), doorway.GetID());
        Assert.Equal("Close", Widget("DoorPanel/Controller/Text").Get<Text>().Content);

        Input.Press(Key.F);
        Assert.Equal(Packet(NetMessage.MSG_CLOSE_DOOR, doorway.GetID()), Assert.Single(Play(3)).Packet);
        Say(NetMessage.MSG_CLOSE_DOOR, Unit.GetID(), doorway.GetID());
        Assert.Empty(Play(60));
    }

    [Fact]
    public void HeRevivesAPartnerBesideHim()
    {
        var partner = Battle.GetUnits()[1];
        partner.TakeDamage(1000, 0, false);
        partner.SetPosition(Unit.GetPosition() + Vector3.UnitX * 3.3f, true);
        Play(15);
        Assert.False(Widget("Revive").Active);

        partner.SetPosition(Unit.GetPosition() + Vector3.UnitX * 3.1f, true);
        Play(15);
        Input.Press(Key.F);
        Assert.Equal(Packet(NetMessage.MSG_REVIVE_BEGIN, partner.GetID()), Assert.Single(Play(3)).Packet);

        Unit.ReviveBegin(partner);
        Play(60);
        Assert.Equal("9.0", Widget("ReviveBar/Countdown").Get<Text>().Content);
        Assert.False(Widget("Revive").Active);
        Unit.ReviveEnd();
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityReviveBar>());
    }

    [Fact]
    public void ThePanelsFollowAReloadAndAUsedUpGrenade()
    {
        var rifle = Widget("WeaponPanel").Children[^1];
        ((ItemGun)Unit.GetWeapon()!).SetAmmo(0);
        Input.Click(Widget("ReloadPanel"));
        Assert.Equal("130", Hear(1));
        Assert.Equal(new Color(255, 0, 0), rifle.Get<Text>("AmmoGroup/Loaded").Color);

        Unit.Reload();
        Assert.NotNull(GUISystem.Instance.GetEntity<GUIEntityReloadingBar>());
        Say(NetMessage.MSG_RELOADED, Unit.GetID(), 22u, 22u);
        Play(1);
        Assert.Equal(("22", "8"), (rifle.Get<Text>("AmmoGroup/Loaded").Content, rifle.Get<Text>("AmmoGroup/Reserved").Content));
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityReloadingBar>());

        var slot = Widget("ItemPanel/ItemPanelSlot_4");
        Input.Click(slot);
        Assert.Equal(Packet(NetMessage.MSG_SWITCH_WEAPON, Grenades), Assert.Single(Play(2)).Packet);
        Unit.ConsumeItem(Grenades, 1);
        Assert.False(slot.Get<Text>("Count").Enabled);
        Input.Click(slot);
        Assert.Empty(Play(2));
    }
}
