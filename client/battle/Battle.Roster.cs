namespace Vorrelund;

/// Who and what is in the battle when it is made known.
public abstract partial class Battle
{
    /// Things on the ground, then the units, then whose they are. A mode reads its own fields after these.
    protected virtual void ReadInfo(NetReader br)
    {
        for (int left = br.U16(); left > 0; left--) ReadLoot(br, isDropLoot: false).ReadSlots(br);
        for (int left = br.U16(); left > 0; left--) ReadUnit(br);
        for (int left = br.U16(); left > 0; left--) Assign(ReadPlayer(br), br.U32());
        for (int left = br.U16(); left > 0; left--) Assign(ReadBot(br), br.U32());
    }

    private Unit ReadUnit(NetReader br)
    {
        var unit = AddUnit(br.U32(), br.U32(), br.U32());
        br.Many(br.U32(), br => new SkinStats(br));      // what it could wear; what it does wear comes with its items
        unit.SetTeam(br.U16());
        unit.ReadStatus(br, true);
        unit.ReadItems(br, InventorySlotFlags.ISF_ALL);
        return unit;
    }

    private Player ReadPlayer(NetReader br)
    {
        var player = AddPlayer(br.U32(), new DUID(br));
        player.SetBattleInfo(new PlayerBattleInfo(br));
        return player;
    }

    private Bot ReadBot(NetReader br)
    {
        var bot = AddBot(br.U32());
        bot.SetBattleInfo(new BotBattleInfo(br));
        return bot;
    }

    /// A combatant without a known unit has none.
    private void Assign(Combatant combatant, uint unit)
    {
        if (GetUnit(unit) is { } known) combatant.SetUnit(known);
    }
}
