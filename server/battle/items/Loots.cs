namespace Vorrelund.Server;

/// <summary>Items that lie together on the ground. One alone shows as what it is, several as a crate.</summary>
internal sealed class ServerLoot(uint id, LootType type, Vector2 position, float yaw)
{
    public uint Id => id;
    public LootType Type => type;
    public Vector2 Position => position;
    public float Yaw => yaw;

    /// <summary>Emptied slots stay, so that the others keep their positions.</summary>
    public List<ItemSlot> Slots { get; } = [];
}

/// <summary>All that lies on the ground of a battle.</summary>
internal sealed class Loots(ServerBattle battle)
{
    private const int PartSize = 64;

    private readonly OrderedDictionary<uint, ServerLoot> mAll = [];
    private readonly Queue<(float Time, uint Loot)> mExpiring = [];

    public IReadOnlyList<ServerLoot> All => mAll.Values;
    public ServerLoot? Find(uint id) => mAll.GetValueOrDefault(id);

    /// <summary>Adds a loot. The caller tells the clients: what a unit drops is a part of that message.</summary>
    public ServerLoot Add(Vector2 position, IEnumerable<Item> items, LootType type = LootType.LT_NORMAL)
    {
        var loot = new ServerLoot(battle.MakeId(), type, position, battle.Random.Between(0, 360));
        foreach (var item in items)
        {
            loot.Slots.Add(new ItemSlot((ushort)loot.Slots.Count));
            loot.Slots[^1].SetItem(item);
        }
        mAll[loot.Id] = loot;
        if (battle.Mode.LootExpires && battle.IsRunning) mExpiring.Enqueue((battle.Time + FightData.Rules.mLootLife, loot.Id));
        return loot;
    }

    /// <summary>Lays out new items, and tells the clients.</summary>
    public ServerLoot Lay(Vector2 position, IEnumerable<Item> items, LootType type = LootType.LT_NORMAL)
    {
        var loot = Add(position, items, type);
        battle.Broadcast(ServerPacket.Of(NetMessage.MSG_LOOT_SPAWN, loot, Write));
        return loot;
    }

    /// <summary>Lays something out at most loot nodes of the map, and ammunition beside each gun.</summary>
    public void Scatter()
    {
        List<ServerLoot> laid = [];
        foreach (var node in battle.Map.Scene.LootNodes)
        {
            if (battle.Random.NextSingle() < FightData.Rules.mEmptyNodes) continue;
            var item = battle.Items.Draw(node.Kind);
            laid.Add(Add(node.Position, [item]));
            if (item is ItemGun gun)
                laid.AddRange(battle.Items.MakeAmmunition(gun, 2).Select(stack => Add(FindPositionBeside(node.Position), [stack])));
        }
        foreach (var part in laid.Chunk(PartSize)) battle.Broadcast(new ServerPacket(NetMessage.MSG_LOOTS_SPAWN).U32(0).List([.. part], Write));
    }

    /// <summary>A place near this one, in the same room and not behind a wall, and if possible not on top of something else.</summary>
    public Vector2 FindPositionBeside(Vector2 position)
    {
        const float Distance = 1.5f, Recent = 8;
        var (field, best, room) = (battle.Field, position, 0f);
        for (int tries = 0; tries < 6 && room < Distance * 0.7f; tries++)
        {
            var direction = Flat.Direction(battle.Random.Between(0, 360));
            var beside = position + direction * Distance;
            if (!field.IsFree(position, beside + direction * 0.5f) || field.GetRoom(beside) != field.GetRoom(position)) continue;
            float free = Distance;
            for (int i = mAll.Count - 1; i >= 0 && i >= mAll.Count - Recent; i--) free = Math.Min(free, All[i].Position.To(beside));
            if (free > room) (best, room) = (beside, free);
        }
        return best;
    }

    /// <summary>The clients take an emptied loot away by themselves, but not the crate of supplies.</summary>
    public void Tidy(ServerLoot loot)
    {
        if (loot.Type != LootType.LT_AIRDROP && loot.Slots.TrueForAll(slot => slot.GetItem() == null)) mAll.Remove(loot.Id);
    }

    public void Step()
    {
        while (mExpiring.TryPeek(out var next) && next.Time <= battle.Time)
            if (mAll.Remove(mExpiring.Dequeue().Loot)) battle.Broadcast(new ServerPacket(NetMessage.MSG_LOOT_EXPIRE).U32(next.Loot));
    }

    public void WritePosition(ServerPacket packet, ServerLoot loot)
        => packet.U32(loot.Id).U16((int)loot.Type).Vector(battle.Map.OnGround(loot.Position)).Rotation(Quaternion.FromAngles(0, loot.Yaw, 0));

    private void Write(ServerPacket packet, ServerLoot loot)
    {
        WritePosition(packet, loot);
        packet.U16(loot.Slots.Count);
        foreach (var slot in loot.Slots) Items.Write(packet, slot.GetItem()!);
    }
}
