/*
 * Starts a game on the full tables and checks that what the item tables list is also known to the
 * search table, the hand animations and the quick slots. The local function Check goes through one
 * table at a time and adds a sentence to a shared list for each gap. The list is asserted on only
 * at the end, so one run reports the gaps of all tables together.
 */
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>What a new item needs besides its row in the tables. Its texts, pictures and sounds are asked for by DesignTableTests.</summary>
public class NewItemTests
{
    [Fact]
    public void EveryItemCanBeFoundHeldAndUsed()
    {
        using var game = Game.Start(new Tables());
        var missing = new List<string>();
        Check(ItemType.IT_GUN, GunDataManager.Instance.GetDataList().Values, gun => gun.mDefaultSkin);
        // The punch kind is a row among the blades but is left out here, so it may lack a search
        // row.
        Check(ItemType.IT_MELEE, MeleeDataManager.Instance.GetDataList().Values.Where(blade => blade.mKind != Defines.MELEE_PUNCH_KIND),
            blade => blade.mDefaultSkin);
        Check(ItemType.IT_THROWABLE, ThrowableDataManager.Instance.GetDataList().Values, grenade => grenade.mDefaultSkin);
        Check(ItemType.IT_CONSUMABLE, ConsumableDataManager.Instance.GetDataList().Values, consumable => consumable.mDefaultSkin);
        // Subtypes numbered above ES_VEST are not checked, so the order of EquipmentSlot decides
        // what counts as gear.
        var gear = EquipmentDataManager.Instance.GetDataList().Values.Where(piece => piece.mSubType <= (ushort)EquipmentSlot.ES_VEST);
        Check(ItemType.IT_EQUIPMENT, gear, null);
        Check(ItemType.IT_ATTACHMENT, AttachmentDataManager.Instance.GetDataList().Values, null);
        Assert.True(missing.Count == 0, string.Join('\n', missing));

        // A null skin means the item is not checked for how it is held.
        void Check<T>(ItemType type, IEnumerable<T> items, Func<T, uint>? skin) where T : ItemData
        {
            foreach (var item in items)
            {
                if (FindDataManager.Instance.GetData((type, item.mKind)) == null)
                    missing.Add($"Nobody can find {item.mName}: the sheet \"find\" of content/database/server.sheet has no row for it.");
                if (skin != null && UnitEntity.GetAnimatorWeapon(SkinDataManager.Instance.GetData(skin(item))) == 0)
                    missing.Add($"{item.mName} is held as if the hand were empty: UnitEntity.GetAnimatorWeapon does not know its type.");
                // Type and kind must both match, since a slot with the same kind number may belong
                // to another type.
                if (NeedsSlot(type, item.mSubType) && !Array.Exists(ItemPanel.Slots, slot => (slot.Type, slot.Kind) == (type, item.mKind)))
                    missing.Add($"{item.mName} has no quick slot: add one to ItemPanel.Slots and to content/gui/control/ItemPanel.xml.");
            }
        }
    }

    /// <summary>Flash grenades are armed from the bag.</summary>
    private static bool NeedsSlot(ItemType type, ushort subType)
        => type == ItemType.IT_CONSUMABLE || type == ItemType.IT_THROWABLE && subType != (ushort)ThrowableType.TT_FLASH_GRENADE;
}
