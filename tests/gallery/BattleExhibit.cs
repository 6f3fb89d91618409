/*
 * Plays the server's part for the real battle stage by building network packets and handing them
 * straight to the battle. Open sets the account and the battle info before it switches the stage,
 * then starts Lead. Lead sends the roster, waits for loading, sends the state messages as far as
 * Until asks, and calls Begin. Derived exhibits choose map, mode and size by overriding
 * properties, and can use Say and SayLoot once the stage exists.
 */
namespace Vorrelund.Gallery;

/// <summary>
/// A battle on the survival map as its server would lead it, without any server: 50 units in teams of two, the player and some others among them.
/// </summary>
public abstract class BattleExhibit : Exhibit
{
    protected const uint FirstUnit = 500;
    public const uint Ember = 1, TrainingGround = 2, Quarry = 3, Millpond = 4;
    private const uint BotNames = 4400001;

    private static readonly string[] sPlayers = ["Marlow", "Wren", "Otto", "Rook", "Pike", "MaximilianTheFox"];

    /// <summary>
    /// Counts up for items and for loot alike, so no two share a number in one exhibit; the first
    /// is 1.
    /// </summary>
    private uint mLastItem;
    private bool mBegun;

    public sealed override bool InTheGame => true;
    public sealed override bool Ready => mBegun;
    protected static StageBattle Stage => (StageBattle)StageManager.Instance.GetCurrentStage()!;

    /// <summary>Tests choose a small one, which loads faster.</summary>
    public uint DefaultMap { get; set; } = Ember;

    /// <summary>An exhibit that needs a certain map names it here.</summary>
    protected virtual uint Map => DefaultMap;

    protected virtual uint Fighters => 50;
    protected virtual BattleMode Mode => BattleMode.BM_SURVIVAL_DUO;
    /// <summary>
    /// Deathmatch splits the fighters into two halves, so it needs an even number, and at least 2
    /// because PushUnit divides by this. Zombie mode puts all in one team.
    /// </summary>
    private uint TeamSize => Mode switch
    {
        BattleMode.BM_SURVIVAL_SQUAD => 4,
        BattleMode.BM_DEATHMATCH => Fighters / 2,
        BattleMode.BM_ZOMBIE => Fighters,
        _ => 2,
    };

    /// <summary>How far the server has led the battle when it is shown.</summary>
    protected virtual Battle.State Until => Battle.State.RUNNING;

    /// <summary>Called when the battle can be seen: opens what else there is to show.</summary>
    protected virtual void Begin(Battle battle) { }

    public sealed override void Open()
    {
        ServerProxyManager.Instance.Offline = true;
        Sample.FillAccount();
        // The info is written as a packet because BattleInfo reads itself from one. Order and type
        // of each value must match that reader.
        var info = new NetPacket(NetMessage.MSG_NULL).Push((ushort)Mode).Push(900f).Push(Map).Push((ushort)(Fighters - 1));
        for (int i = 0; i < 7; i++) info.Push(0f);
        LocalPlayer.Instance.SetBattle(new BattleInfo(new NetReader(info.Base.ToArray())));
        StageManager.Instance.SetCurrentStage<StageBattle>();
        Node.Run(Lead());
    }

    private IEnumerable<float> Lead()
    {
        Say(Roster());
        while (Stage.GetState() < StageBattle.State.Loaded) yield return 0;
        // The comparisons rely on the order of the states: with Until at LOADED the first two
        // messages go out, but not the beginning.
        if (Until >= Battle.State.PRELOADED) Say(new NetPacket(NetMessage.MSG_BATTLE_PRELOADED).Push(20f));
        if (Until >= Battle.State.LOADED) Say(new NetPacket(NetMessage.MSG_BATTLE_LOADED).Push((ushort)0));
        if (Until >= Battle.State.RUNNING) Say(new NetPacket(NetMessage.MSG_BATTLE_BEGIN));
        while (GUISystem.Instance.GetEntity<GUIEntityLoading>() != null) yield return 0;
        yield return 0;      // the spawn map closes
        if (Until >= Battle.State.RUNNING) GUISystem.Instance.RemoveEntity<GUIEntitySpawnMap>();
        Begin(Stage.GetBattle());
        // Set after Begin, so that Ready waits for whatever Begin opens.
        mBegun = true;
    }

    /// <summary>What the server says.</summary>
    protected static void Say(NetPacket packet) => Stage.GetBattle().HandleMessages(new NetReader(packet.Base.ToArray()));

    // ---------- who is there

    private NetPacket Roster()
    {
        // Three lists follow, each after its count: all units, then players, then bots. With 50
        // fighters, units 500 to 505 are players and 506 to 549 bots. The reader goes by position,
        // so a value of another width would shift everything behind it.
        var roster = new NetPacket(NetMessage.MSG_PLAYERS_BATTLE_INFO).Push(0f).Push((ushort)0).Push((ushort)Fighters);
        for (uint i = 0; i < Fighters; i++) PushUnit(roster, i);

        uint players = Math.Min(Fighters, (uint)sPlayers.Length);
        roster.Push((ushort)players);
        for (uint i = 0; i < players; i++)
        {
            roster.Push(FirstUnit + i).Push(LocalPlayer.Instance.GetDUID().mMain).Push(Sample.Me + i);
            PushName(roster, sPlayers[i]);
            for (int j = 0; j < 61; j++) roster.Push((ushort)0);
            roster.Push(FirstUnit + i);
        }

        roster.Push((ushort)(Fighters - players));
        for (uint i = players; i < Fighters; i++)
            roster.Push(FirstUnit + i).Push(BotNames + i % 30).Push(0u).Push(1u).Push((ushort)0).Push(FirstUnit + i);
        if (Mode == BattleMode.BM_DEATHMATCH) roster.Push(20u).Push(8f);      // kills to win, seconds until one is back
        if (Mode == BattleMode.BM_ZOMBIE) roster.Push((ushort)10);      // waves
        return roster;
    }

    private static void PushName(NetPacket packet, string name)
    {
        // Writes a fixed number of characters, one more than the limit, and fills up with zeros. A
        // name within the limit therefore ends in at least one zero.
        for (int i = 0; i <= Defines.MAX_PLAYER_NAME_WSTR; i++) packet.Push((ushort)name.ElementAtOrDefault(i));
    }

    /// <summary>Writes a unit. All stand in rings around the player, each looking his own way.</summary>
    private void PushUnit(NetPacket packet, uint number)
    {
        uint character = Defines.DEFAULT_CHARACTER_KIND_1 + number % 4;
        packet.Push(FirstUnit + number).Push(character).Push(UnitDataManager.Instance.GetData(character)!.mDefaultSkin)
            .Push(0u).Push((ushort)(1 + number / TeamSize));

        // The angle is in radians, about 137.5 degrees per unit, and the root keeps the crowd
        // evenly dense: unit 0 stands at At, unit 4 is 10 away, unit 49 is 35 away.
        float angle = number * 2.4f, distance = 5 * MathF.Sqrt(number);
        packet.Push(At.X + distance * MathF.Sin(angle)).Push(At.Y).Push(At.Z + distance * MathF.Cos(angle)).Push(number * 47 % 360f).Push(10f);

        packet.Push((ushort)0);
        packet.Push((ushort)1);
        PushItem(packet, 0, ItemType.IT_GUN, Pick(GunDataManager.Instance.GetDataList().Keys, number));
        packet.Push((ushort)0);
        // Units wear 0 to 3 pieces in turn, filling the slots from the first; unit 7 wears three.
        var worn = Enumerable.Range((int)EquipmentSlot.ES_BEGIN, (int)number % 4).ToArray();
        packet.Push((ushort)worn.Length);
        foreach (var slot in worn)
            PushItem(packet, (ushort)slot, ItemType.IT_EQUIPMENT, EquipmentDataManager.Instance.GetDataByEquipmentSlot((EquipmentSlot)slot)!.mKind);
        packet.Push((ushort)0);
    }

    /// <summary>
    /// Starts over when the numbers exceed the kinds; an empty table throws.
    /// </summary>
    private static uint Pick(IEnumerable<uint> kinds, uint number) => kinds.ElementAt((int)number % kinds.Count());

    /// <summary>Something lies on the ground.</summary>
    protected void SayLoot(Vector3 position, float yaw, ItemType type, uint kind)
    {
        var rotation = Quaternion.FromAngles(0, yaw, 0);
        // The loot takes one number here and the item inside it takes the next.
        var packet = new NetPacket(NetMessage.MSG_LOOT_SPAWN).Push(++mLastItem).Push((ushort)LootType.LT_NORMAL);
        packet.Push(position.X).Push(position.Y).Push(position.Z).Push(rotation.W).Push(rotation.X).Push(rotation.Y).Push(rotation.Z).Push((ushort)1);
        PushItem(packet, type, kind);
        Say(packet);
    }

    private void PushItem(NetPacket packet, ushort slot, ItemType type, uint kind) => PushItem(packet.Push(slot), type, kind);

    private void PushItem(NetPacket packet, ItemType type, uint kind)
    {
        packet.Push(++mLastItem).Push((ushort)type).Push(kind).Push(1u);
        // What follows the common values depends on the type: attachments and ammunition end here,
        // while guns and equipment add their own values after the flag.
        if (type is ItemType.IT_ATTACHMENT or ItemType.IT_AMMUNITION) return;
        packet.Push(false);
        if (type == ItemType.IT_GUN) packet.Push(false).Push(30u);
        if (type == ItemType.IT_EQUIPMENT) packet.Push((ushort)0);
    }
}
