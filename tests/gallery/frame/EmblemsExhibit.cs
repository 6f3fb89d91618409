/*
 * Lays the icons of several data tables out on one dark page. OpenWindow makes the page in the top
 * layer, sets the badges in a grid through Utility.ApplyRewardIcon and the other tables in rows
 * through Show. Both ways lead through Place, which hangs its node on mPage, so the page has to
 * exist first.
 */
namespace Vorrelund.Gallery;

/// <summary>Badges, chests, ranks, talents and goods side by side, in the sizes in which windows show them.</summary>
public class EmblemsExhibit : LobbyExhibit
{
    private const int Columns = 9;

    private Node mPage = null!;

    protected override void OpenWindow()
    {
        mPage = new Node("Emblems", GUISystem.Instance.GetLayer(GUISystem.LayerTop));
        mPage.Add(new Image { Color = new Color(11, 16, 23, 235) });

        var badges = BadgeDataManager.Instance.GetDataList().Values.ToArray();
        // Nine cells of 96 to a row, 106 apart: i = 10 is column 1 of row 1, at x = 106 - 880 =
        // -774 and y = 440 - 106 = 334.
        for (int i = 0; i < badges.Length; i++)
            Utility.ApplyRewardIcon(Place(i % Columns * 106 - 880, 440 - i / Columns * 106, 96),
                new Reward(RewardType.RT_BADGE, badges[i].mKind, 1), adjust: true);
        var badgeIcons = badges.Select(badge => badge.mIcon);
        var chests = ChestDataManager.Instance.GetDataList().Values.Select(chest => chest.mIcon);
        var groups = LadderGroupDataManager.Instance.GetDataList().Values.Select(group => group.mIcon);
        var ratings = BattleRatingDataManager.Instance.GetDataList().Values.Select(rating => rating.mIcon);
        var talents = TalentDataManager.Instance.GetDataList().Values.Select(talent => talent.mIcon);
        // Goods that share an icon show it once.
        var goods = WarehouseItemDataManager.Instance.GetDataList().Values
            .Where(item => item.mPage != (int)WarehouseItemPage.WIP_GUN_SKIN).Select(item => item.mIcon).Distinct();
        Show(chests, 128, 110);
        Show([.. groups, .. goods], 128, -30);
        Show(ratings, 96, -150);
        Show(talents, 72, -250);
        Show([.. badgeIcons, .. chests], 40, -340);
        Show([.. groups, .. goods, .. ratings, .. talents], 40, -400);
    }

    private Node Place(float x, float y, float size) => new("Place", mPage) { Size = new Vector2(size), Offset = new Vector2(x, y) };

    /// <summary>
    /// Sets textures from left to right with a gap of 8. A name without a texture yields null,
    /// which OfType drops, so it leaves no hole. At size 128 the first centres lie at -866 and
    /// -730; nothing wraps.
    /// </summary>
    private void Show(IEnumerable<string> names, float size, float y)
    {
        float x = -930;
        foreach (var texture in names.Select(name => Utility.FindAsset<Texture>(AssetBundleNames.GUI, name)).OfType<Texture>())
        {
            Place(x + size / 2, y, size).Add(new Image { Sprite = texture });
            x += size + 8;
        }
    }
}
