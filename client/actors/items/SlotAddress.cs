namespace Vorrelund;

/// <summary>
/// Where a slot is, in the words of the requests. HostID is the loot that it belongs to; HostPos is the weapon slot of an attachment's gun.
/// </summary>
public readonly record struct SlotAddress(ItemSlotType Type, ushort Pos, ushort HostPos = 0, uint HostID = 0);
