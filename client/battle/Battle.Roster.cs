namespace Vorrelund;

// Reads who and what is in the battle at first.
public abstract partial class Battle
{
    /// <summary>Reads the loot, the units, and then the players and bots with their units. A mode reads its own fields after these.</summary>
    protected virtual void ReadInfo(NetReader br)
    {
        for (int left = br.U16(); left > 0; left--) ReadLoot(br, isDropLoot: false).ReadSlots(br);
        for (int left = br.U16(); left > 0; left--) ReadUnit(br);
        for (int left = br.U16(); left > 0; left--)
        {
            var player = ReadPlayer(br);
            Assign(player, br.U32());
        }
        for (int left = br.U16(); left > 0; left--)
        {
            var bot = ReadBot(br);
            Assign(bot, br.U32());
        }
    }

    private Unit ReadUnit(NetReader br)
    {
        uint id = br.U32();
        uint kind = br.U32();
        uint skin = br.U32();
        var unit = AddUnit(id, kind, skin);
        br.Many(br.U32(), br => new SkinStats(br));      // what it could wear; what it does wear comes with its items
        unit.SetTeam(br.U16());
        unit.ReadStatus(br, true);
        unit.ReadItems(br, InventorySlotFlags.ISF_ALL);
        return unit;
    }

    private Player ReadPlayer(NetReader br)
    {
        uint id = br.U32();
        var player = AddPlayer(id, new DUID(br));
        player.SetBattleInfo(new PlayerBattleInfo(br));
        return player;
    }

    private Bot ReadBot(NetReader br)
    {
        var bot = AddBot(br.U32());
        bot.SetBattleInfo(new BotBattleInfo(br));
        return bot;
    }

    /// <summary>Gives a combatant its unit, if that is known.</summary>
    private void Assign(Combatant combatant, uint unit)
    {
        if (GetUnit(unit) is { } known) combatant.SetUnit(known);
    }
}
