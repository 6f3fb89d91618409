namespace Vorrelund.Server;

/// <summary>One team against waves of creatures, with a pause and supplies before each. Its rank is the number of waves that it has beaten.</summary>
internal sealed class ZombieMode : ServerMode
{
    private const int MostAtOnce = 30;

    /// <summary>Seconds from the announcement of a wave to its first creature.</summary>
    private const float Warning = 2;

    private readonly Sequence mCourse;
    private int mBeaten;

    public ZombieMode(ServerBattle battle) : base(battle) => mCourse = new Sequence(Run());

    public override bool UsesAmmunition => false;
    public override bool LootExpires => true;
    public override bool HasVehicles => false;

    /// <summary>Bots let the creatures come.</summary>
    public override bool WantsFights => false;

    public override void WriteInfo(ServerPacket roster) => roster.U16(Goal);

    public override void Land()
    {
        const float Together = 5;
        Place(Battle.Units, Battle.Map.Starts[0].mPosition.Ground, Together);
        foreach (var unit in Battle.Units) unit.Inventory.Issue(Battle.Items.MakeKit());
    }

    /// <summary>All that there is to find comes with the waves.</summary>
    public override void Furnish() { }

    // ---------- the waves

    public override void Step(float seconds)
    {
        if (!IsDecided) mCourse.Advance(seconds);
    }

    private IEnumerable<float> Run()
    {
        float pause = Battle.Rules.mPause / Battle.Pace.mTempo;
        foreach (var wave in WaveDataManager.Instance.GetDataList().Values)
        {
            LaySupplies(wave);
            Battle.Broadcast(new ServerPacket(NetMessage.MSG_ZOMBIE_WAVE_PREPARING).F32(pause));
            yield return pause;
            Battle.Broadcast(new ServerPacket(NetMessage.MSG_ZOMBIE_WAVE_PREPARED));
            Battle.Broadcast(new ServerPacket(NetMessage.MSG_ZOMBIE_WAVE_COUNTDOWN).U16(mBeaten));
            yield return Warning;

            foreach (var kind in Muster(wave))
            {
                while (Battle.Creatures.Living >= MostAtOnce || !Battle.Creatures.TrySend(kind, kind.mMaxHealth * wave.mHealth)) yield return 0;
                yield return wave.mGap;
            }
            while (Battle.Creatures.Living > 0) yield return 0;
            mBeaten++;
            yield return 0;
        }
    }

    private CreatureData[] Muster(WaveData wave)
    {
        CreatureData[] all = [.. wave.mCounts.SelectMany((count, index) => Enumerable.Repeat(GetKind(index), (int)count))];
        Battle.Random.Shuffle(all);
        return all;

        static CreatureData GetKind(int index) => CreatureDataManager.Instance.GetData((uint)index + 1)!;
    }

    /// <summary>Lays supplies around the first who stands: a player, while one does. Bots leave what lies so near him.</summary>
    private void LaySupplies(WaveData wave)
    {
        const float Distance = 6;
        var items = Battle.Items;
        var middle = Battle.Units.First(unit => unit.IsAlive).Ground;
        Item[] supplies =
        [
            items.Make(ItemType.IT_GUN, wave.mGun), items.Make(ItemType.IT_EQUIPMENT, wave.mArmor), items.Make(ItemType.IT_THROWABLE, wave.mGrenade),
            .. Battle.Units.Where(unit => !unit.IsDead).Select(_ => items.Draw(LootNodeKind.House, ItemType.IT_CONSUMABLE)),
        ];
        foreach (var item in supplies) Battle.Loots.Lay(Battle.Field.FindPosition(middle, Distance, Battle.Random) ?? middle, [item]);
    }

    // ---------- how it ends

    public override void HandleDeath(ServerUnit dead) => dead.Inventory.DropAll();

    public override bool IsDecided => mBeaten >= Goal || Battle.RunningTime >= Duration || Battle.Units.All(unit => unit.IsDead);
    public override int GetRank(ServerUnit unit) => mBeaten;
    public override bool HasWon(ServerUnit unit) => unit.Score.Rank >= Goal;

    /// <summary>A wave is worth as much as outliving five, and ten creatures as much as one enemy.</summary>
    public override (int Outlived, int Kills, float Damage) GetMerit(ServerUnit unit)
        => (unit.Score.Rank!.Value * 5, unit.Score.Kills / 10, unit.Score.Damage / 10);
}
