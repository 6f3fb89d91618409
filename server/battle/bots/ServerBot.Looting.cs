namespace Vorrelund.Server;

// How a bot finds things. He knows where they may lie, but not what is there until he sees it.
internal sealed partial class ServerBot
{
    private const float LootSight = 14, SearchRange = 130;

    /// <summary>Bots leave loot within this distance of a player alone.</summary>
    private const float Courtesy = 8;

    private const int MostConsumables = 4, MostGrenades = 2, MostStacks = 2;

    private readonly HashSet<LootNode> mSearched = [];
    private readonly HashSet<ServerLoot> mGivenUp = [];

    /// <summary>The GunType that he prefers.</summary>
    private readonly int mTaste;
    private LootNode? mSearching;
    private ServerLoot? mCollecting;
    private float mNextPick, mGiveUpAt;

    /// <summary>Takes what he sees and can use, piece by piece.</summary>
    private bool Collect()
    {
        var before = mCollecting;
        mCollecting = FindLoot(before);
        if (mCollecting is not { } loot) return false;
        if (loot != before) mGiveUpAt = Now + 6 + loot.Position.To(Ground) / 4;

        if (Now > mGiveUpAt) mGivenUp.Add(loot);
        else if (loot.Position.To(Ground) > Defines.LOOT_RANGE - (IsWalking ? 1 : 0))
        {
            if (!TryGoTo(loot.Position)) mGivenUp.Add(loot);
        }
        else if (IsWalking) Halt();
        else if (Now >= mNextPick && FindWanted(loot) is var (slot, to))
        {
            if (!Inventory.PickUp(loot, slot.GetPosition(), to)) mGivenUp.Add(loot);
            mNextPick = Now + 0.5f;
            mGiveUpAt = Now + 6;
        }
        return true;
    }

    /// <summary>The nearest loot that he sees and can use. The one that he was after goes before all others.</summary>
    private ServerLoot? FindLoot(ServerLoot? before)
    {
        var ground = Ground;
        var room = Room;
        ServerLoot? best = null;
        float nearest = float.MaxValue;
        foreach (var other in Battle.Loots.All)
        {
            float distance = other == before ? 0 : other.Position.To(ground);
            float sight = other.Type == LootType.LT_AIRDROP ? RoamRange : LootSight;
            if (distance >= nearest || distance > sight) continue;
            if (FindWanted(other) == null || !IsAvailable(other, room, isKnown: other == before)) continue;
            best = other;
            nearest = distance;
        }
        return best;
    }

    private bool IsAvailable(ServerLoot loot, Solid? room, bool isKnown)
        => !mGivenUp.Contains(loot) && IsWorthGoing(loot.Position) && IsNearLeader(loot.Position, LeashRange)
            && (isKnown || IsSeenFrom(room, loot.Position))
            && !Battle.Players.Exists(player => !player.IsDead && player.Ground.To(loot.Position) < Courtesy);

    /// <summary>What lies in a room is seen only from inside it.</summary>
    private bool IsSeenFrom(Solid? room, Vector2 position) => Battle.Field.GetRoom(position) is not { } there || there == room;

    private (ItemSlot Slot, SlotAddress To)? FindWanted(ServerLoot loot)
    {
        foreach (var slot in loot.Slots)
            if (slot.GetItem() is { } item && FindUse(item) is { } address) return (slot, address);
        return null;
    }

    /// <summary>Where he would put an item; null if he has no use for it. He needs no rounds, but whoever beats him will.</summary>
    private SlotAddress? FindUse(Item item)
    {
        var address = ServerInventory.FindAddress(item);
        if (address.Type != ItemSlotType.IST_STORAGE) return Rate(item) > Rate(Inventory.GetItem(address)) * 1.1f ? address : null;
        if (item is ItemAttachment attachment)
        {
            var slot = (Inventory.Slots.GetWeaponSlot(0)!.GetItem() as ItemGun)?.GetFreeAttachmentSlotForItem(attachment);
            return slot == null ? null : new SlotAddress(ItemSlotType.IST_ATTACHMENT, slot.GetPosition());
        }
        bool isWanted = item switch
        {
            ItemConsumable => Inventory.Stored.Count(other => other is ItemConsumable) < MostConsumables,
            ItemThrowable => IsHarmfulGrenade(item) && Inventory.Stored.Count(IsHarmfulGrenade) < MostGrenades,
            _ => (Operators.Armed as ItemGun)?.GetData().mAmmunition == item.GetKind() && Inventory.Stored.Count(item.IsSameKind) < MostStacks,
        };
        return isWanted && Inventory.Slots.GetStorageCapacityForItem(item) > 0 ? address : null;
    }

    /// <summary>How much he likes an item, among those of its type; any gun beats any blade. He is afraid of rockets.</summary>
    private float Rate(Item? item) => item switch
    {
        ItemGun gun when gun.GetData().mExplosive => 0,
        ItemGun gun => GetDamageRate(gun.GetStats()) * Math.Min(gun.GetStats().mEffectiveRange, SightRange) * (gun.GetSubType() == mTaste ? 1.6f : 1),
        ItemMelee blade => blade.GetStats().mDamage / 10,
        ItemArmor armor => armor.GetDurability(),
        ItemEquipment bag => bag.GetCapacity(),
        _ => 0,
    };

    /// <summary>The damage in a second, with the time to reload.</summary>
    private static float GetDamageRate(GunStats gun)
        => gun.mDamage * gun.mShotSize * gun.mMagazineSize / (gun.mMagazineSize * gun.mFireRecoveryTime + gun.mReloadTime);

    /// <summary>Goes to the nearest place that he has not looked at yet. Not beyond his leash: he would pace up and down at its end.</summary>
    private bool Search()
    {
        var ground = Ground;
        var room = Room;
        var unknown = Battle.Map.Scene.LootNodes.FindAll(node => node.Position.To(ground) < SearchRange && !mSearched.Contains(node));
        foreach (var node in unknown.Where(node => node.Position.To(ground) < LootSight * 0.7f))
            if (IsSeenFrom(room, node.Position)) mSearched.Add(node);

        // He may have come as near as he can without seeing it.
        if (mSearching != null && !IsWalking && mGoal == mSearching.Position) mSearched.Add(mSearching);
        if (mSearching == null || mSearched.Contains(mSearching) || mGoal != mSearching.Position || !IsWorthGoing(mSearching.Position))
        {
            mSearching = unknown.OrderBy(node => node.Position.To(ground))
                .FirstOrDefault(node => !mSearched.Contains(node) && IsNearLeader(node.Position, Leash) && IsWorthGoing(node.Position));
        }
        if (mSearching == null) return false;
        if (!TryGoTo(mSearching.Position, tolerance: 0.1f) || !IsWalking) mSearched.Add(mSearching);
        return true;
    }
}
