/*
 * Hands made-up rewards to the reward window to show how it draws them. The first exhibit passes
 * currencies with their amounts, the second a character and skins. The second also draws four
 * random rewards itself, through Utility.ApplyRewardRandomIcon on nodes in the top layer, outside
 * the window's own list.
 */
namespace Vorrelund.Gallery;

/// <summary>Money, materials and shards.</summary>
public class RewardNotifyExhibit : WindowExhibit
{
    protected override void OpenWindows()
    {
        GUISystem.Instance.OpenEntity<GUIEntityRewardNotify>().HandleReward(
        [
            new(RewardType.RT_MOENY, (uint)CurrencyType.CRT_SILVER, 12000),
            new(RewardType.RT_MOENY, (uint)CurrencyType.CRT_REFORGE_MATERIAL_3, 12),
            new(RewardType.RT_MOENY, (uint)CurrencyType.CRT_BADGE_RANK_UPGRADE_MATERIAL_4, 1),
            new(RewardType.RT_MOENY, (uint)CurrencyType.CRT_GOLD, 30),
        ]);
    }
}

/// <summary>A character, a weapon, and what chance will choose: a badge, a piece of one, a character, a piece of one.</summary>
public class RewardKindsExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        // First throws when no skin has this icon, so the exhibit depends on that row of the
        // table.
        var rifle = SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mIcon == "VL_Icon_Weapon_Rifle_Wayfarer");
        GUISystem.Instance.OpenEntity<GUIEntityRewardNotify>().HandleReward(
        [
            new(RewardType.RT_CHARACTER, Sample.Character),
            new(RewardType.RT_SKIN, rifle.mKind, 2),
            new(RewardType.RT_CHARACTER_SKIN, 3),
        ]);

        Reward[] random =
        [
            new(RewardType.RT_BADGE, 7),
            new(RewardType.RT_CHIP, (uint)ChipType.CPT_BADGE, 2),
            new(RewardType.RT_CHARACTER),
            new(RewardType.RT_CHIP, (uint)ChipType.CPT_CHARACTER),
        ];
        for (int i = 0; i < random.Length; i++)
        {
            var place = new Node("Random", GUISystem.Instance.GetLayer(GUISystem.LayerTop)) { Size = new Vector2(113) };
            // Places the four cells evenly about the middle: i * 160 - 240 gives -240, -80, 80 and
            // 240.
            place.Offset = new Vector2(i * 160 - 240, 330);
            Utility.ApplyRewardRandomIcon(place, random[i], adjust: true);
        }
    }
}
