/*
 * Lays out loot on a grid around the player, one item at each place. Begin works out the places
 * and pairs them with Everything, which FightExhibit also draws from.
 */
namespace Vorrelund.Gallery;

/// <summary>One of everything that can lie on the ground, around the player.</summary>
public class LootExhibit : BattleExhibit
{
    private const float Gap = 3.6f;

    public LootExhibit() => At = new Vector3(128, 0, 226);

    protected override uint Fighters => 6;
    protected override uint Map => Ember;

    /// <summary>
    /// Each read builds a new array from the data tables, so keep it in a local when indexing in a
    /// loop. Bare fists are left out, and so is equipment from ET_APPEARANCE on.
    /// </summary>
    public static (ItemType Type, uint Kind)[] Everything =>
    [
        .. GunDataManager.Instance.GetDataList().Keys.Select(kind => (ItemType.IT_GUN, kind)),
        .. MeleeDataManager.Instance.GetDataList().Keys.Where(kind => kind != Defines.MELEE_PUNCH_KIND).Select(kind => (ItemType.IT_MELEE, kind)),
        .. ThrowableDataManager.Instance.GetDataList().Keys.Select(kind => (ItemType.IT_THROWABLE, kind)),
        .. AmmunitionDataManager.Instance.GetDataList().Keys.Select(kind => (ItemType.IT_AMMUNITION, kind)),
        .. AttachmentDataManager.Instance.GetDataList().Keys.Select(kind => (ItemType.IT_ATTACHMENT, kind)),
        .. ConsumableDataManager.Instance.GetDataList().Keys.Select(kind => (ItemType.IT_CONSUMABLE, kind)),
        .. EquipmentDataManager.Instance.GetDataList().Values.Where(worn => worn.mSubType < (int)EquipmentType.ET_APPEARANCE)
            .Select(worn => (ItemType.IT_EQUIPMENT, worn.mKind)),
    ];

    protected override void Begin(Battle battle)
    {
        // Of 11 by 11 places, 64 lie in the ring between 4 and 17: (1, 0) at 3.6 is too near, (5,
        // 0) at 18 too far. Zip would silently drop items beyond the 64th.
        var positions = from row in Enumerable.Range(-5, 11)
                     from column in Enumerable.Range(-5, 11)
                     let place = new Vector3(column, 0, -row) * Gap
                     where place.Length() is > 4 and < 17
                     select At + Vector3.Transform(place, Quaternion.FromAngles(0, 45, 0));
        foreach (var (position, (type, kind)) in positions.Zip(Everything)) SayLoot(position, 100 + kind * 11 % 60, type, kind);
    }
}
