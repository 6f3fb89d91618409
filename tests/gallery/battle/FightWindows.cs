/*
 * Puts battle windows into states worth looking at, one exhibit for each. Begin gets a running
 * battle and fills it by packets through Say, by direct calls on units and windows, or by
 * simulated input. Order matters within a Begin: the data and the open window come before the
 * click or the text that needs them. The loot exhibits leave bags and crates to Sample, and
 * InventoryExhibit builds on LootListExhibit by calling its Begin first.
 */
namespace Vorrelund.Gallery;

/// <summary>A squad in the middle of a fight, with all that the battle tells it.</summary>
public class BattleFeedExhibit : BattleExhibit
{
    protected override BattleMode Mode => BattleMode.BM_SURVIVAL_SQUAD;

    protected override void Begin(Battle battle)
    {
        var units = battle.GetUnits();
        var gun = GunDataManager.Instance.GetDataList().Keys.First();
        // Two circles, each as centre and radius, then a time. The second lies wholly within the
        // first: their centres are about 122 apart, and 122 + 180 is less than 420.
        Say(new NetPacket(NetMessage.MSG_SAFE_ZONE_SPAWN).Push(40f).Push(0f).Push(20f).Push(420f).Push(-60f).Push(0f).Push(90f).Push(180f).Push(75f));
        Say(new NetPacket(NetMessage.MSG_AIRDROP_BEGIN).Push(At.X + 90).Push(0f).Push(At.Z + 60));
        Say(new NetPacket(NetMessage.MSG_UNIT_FALL).Push(FirstUnit + 1).Push(100f).Push(35f));
        // Attacker and victim are indices into units, so at least ten units are needed. A pair
        // that comes twice strikes the same victim again, with the health left after the first
        // blow.
        foreach (var (attacker, victim) in new[] { (5, 2), (4, 3), (4, 3), (0, 9), (0, 9) }) Shoot(units[attacker], units[victim]);
        GUISystem.Instance.GetEntity<GUIEntityBattleMessage>()!.HandleBattleChat(battle.GetPlayers()[1],
            BattleChatChannel.BCC_TEAM, "Behind the barn!");
        GUISystem.Instance.GetEntity<GUIEntityBattleAchievement>()!.HandleUnitAchieveKills(units[5], 5);

        void Shoot(Unit attacker, Unit victim)
        {
            // Health is read before TakeDamage changes it, so the blow and the report carry the
            // same number.
            float damage = victim.GetHealth();
            battle.HandleUnitDamaged(attacker, victim, damage, victim.TakeDamage(damage, 0, false));
            GUIEntityBattleReporter.Show(window => window.HandleAttack(new Attack(attacker, SkinApplicableType.SAT_GUN, gun, null), victim));
        }
    }
}

/// <summary>The player stands over a crate and some loose items, with a rifle that has attachments.</summary>
public class LootListExhibit : BattleExhibit
{
    protected override void Begin(Battle battle)
    {
        var unit = battle.GetLocalUnit()!;
        Sample.FillBag(unit);
        Sample.ScatterLoot(unit);
    }
}

/// <summary>The player sorts his bag beside the crate.</summary>
public class InventoryExhibit : LootListExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        Stage.GetLocalController().ToggleInventory();
        // Clicks the fifth entry of the storage list, which can only be found once the bag is
        // filled and the inventory is open.
        Input.Click(Scene.Canvas.Search("Storage")!.Get("Scroll View/Viewport/Content").Children[4]);
    }
}

/// <summary>The bag of somebody who has just arrived.</summary>
public class InventoryEmptyExhibit : BattleExhibit
{
    protected override void Begin(Battle battle)
    {
        battle.GetLocalUnit()!.ClearItems(InventorySlotFlags.ISF_ALL);
        Stage.GetLocalController().ToggleInventory();
    }
}

public class BattleSettingExhibit : BattleExhibit
{
    protected override void Begin(Battle battle) => LocalController.OpenSetting();
}

/// <summary>The player answers a whisper.</summary>
public class BattleChatExhibit : BattleExhibit
{
    protected override void Begin(Battle battle)
    {
        var friend = new ChatCache.Chatter(Sample.Me + 1, new SocialStats(NetReader.Nothing) { mName = "Wren" });
        new ChatArrived(new(DateTime.Now, ChatChannel.CC_PARTY, friend, "Good luck!", null)).Raise();
        // The copy of friend with the player's own id makes the player the receiver. Only the id
        // differs, so the name in it is still the friend's.
        new ChatArrived(new(DateTime.Now, ChatChannel.CC_WHISPER, friend, "Another round after this?", friend with { mGUID = Sample.Me })).Raise();
        // The chat must be set to whisper to this friend before the typing starts.
        GUISystem.Instance.GetEntity<GUIEntityBattleChat>()!.Whisper(friend);
        Input.Type("Yes, wait for me");
    }
}

/// <summary>What no battle shows yet: the score board, tips and the names of loot. Locator and voice bar are open too, and empty.</summary>
public class ScoreBoardExhibit : BattleExhibit
{
    protected override uint Fighters => 12;

    protected override void Begin(Battle battle)
    {
        var windows = GUISystem.Instance;
        // Spreads the kills without chance: 3, 0, 5, 2, 7, 4, 1, 6, then again from 3. The first
        // eight units thus all differ, and the last four repeat.
        foreach (var (index, unit) in battle.GetUnits().Index()) unit.GetCombatant()!.GetBattleScore().mKills = (ushort)((index * 5 + 3) % 8);
        battle.GetUnits()[7].SetDeath();
        windows.AddEntity<GUIEntityScoreBoard>().Setup(battle);
        windows.AddEntity<GUIEntityLocateSpawnPoint>();
        windows.AddEntity<GUIEntityVoiceBar>();

        Sample.ScatterLoot(battle.GetUnits()[3]);
        windows.AddEntity<GUIEntityLoot>().Setup(battle);

        var tips = windows.GetEntity<GUIEntityBattleTip>()!;
        tips.Pop<GUIEntityBattleTip.ItemMove>();
        tips.Pop<GUIEntityBattleTip.ItemAttack>();
        tips.Pop<GUIEntityBattleTip.ItemInventory>();
        tips.Pop<GUIEntityBattleTip.ItemSnipe>();
    }
}
