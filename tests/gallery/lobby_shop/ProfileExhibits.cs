using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>The profile of a player of level 17 with a drawer full of skins, at real servers: all of it can be bought, worn and reforged.</summary>
public class ProfileExhibit : OnlineExhibit
{
    protected virtual GUIEntityProfile.Tab Tab => GUIEntityProfile.Tab.Character;

    /// <summary>The widgets to click: paths from the windows' layer, in which a number stands for a row of a list.</summary>
    protected virtual string[] Clicks => [];

    private protected override void Prepare(Account account, WorldServer world)
    {
        var goods = new Goods(account);
        goods.AddExperience(LevelDataManager.Instance.GetData(17)!.mExperience);
        (account.Player!.Talents[0], account.Player.Talents[1]) = (1, 6);
        foreach (var material in Defines.SkinSalvageCurrency) goods.Earn(material, 12);
        var painted = SkinDataManager.Instance.GetDataList().Values.Where(skin => skin.mQuality != (int)Quality.QT_COMMON).ToList();
        foreach (var skin in painted.Where(skin => skin.mQuality != (int)Quality.QT_RARE))
            goods.Give(RewardType.RT_SKIN, skin.mKind, skin.mQuality == (int)Quality.QT_UNCOMMON ? 3u : 1);
        foreach (var skin in painted.Where(skin => skin.mQuality == (int)Quality.QT_LEGENDARY)) goods.Lend(skin.mKind, 5000, world.Calendar.Now);
    }

    protected override void OpenWindow()
    {
        GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.SetTab(GUIEntitySystemBar.Tab.Customize, false);
        GUISystem.Instance.GetEntity<GUIEntityProfile>()!.SetTab(Tab);
    }

    protected override IEnumerable<float> Play()
    {
        foreach (var path in Clicks)
        {
            yield return 0.05f;
            var names = path.Split('/');
            Input.Click(names[1..].Aggregate(Scene.Canvas.Search(names[0])!,
                (node, name) => int.TryParse(name, out int row) ? node.Search("Content")!.Children[row] : node.Search(name)!));
        }
        yield return 0.25f;
    }
}

public class ProfileOutfitExhibit : ProfileExhibit
{
    protected override string[] Clicks => ["Panel_Character/2", "Panel_Skin/1"];
}

public class ProfileTalentsExhibit : ProfileExhibit
{
    protected override GUIEntityProfile.Tab Tab => GUIEntityProfile.Tab.Talent;
}

public class ProfileWeaponsExhibit : ProfileExhibit
{
    protected override GUIEntityProfile.Tab Tab => GUIEntityProfile.Tab.Weapon;
    protected override string[] Clicks => ["ProfileItemWidget/2", "ProfileSkinWidget/5"];
}

/// <summary>What a beginner sees of them first.</summary>
public class ProfileFirstWeaponsExhibit : ProfileWeaponsExhibit
{
    private protected override void Prepare(Account account, WorldServer world) { }
    protected override string[] Clicks => [];
}

public class ProfileMeleeExhibit : ProfileExhibit
{
    protected override GUIEntityProfile.Tab Tab => GUIEntityProfile.Tab.Melee;
}

public class ProfileVehiclesExhibit : ProfileExhibit
{
    protected override GUIEntityProfile.Tab Tab => GUIEntityProfile.Tab.Vehicle;
    protected override string[] Clicks => ["ProfileCategoryWidget/0", "ProfileItemWidget/0", "ProfileSkinWidget/1"];
}

public class ProfileSalvageExhibit : ProfileWeaponsExhibit
{
    protected override string[] Clicks
        => ["ProfileItemWidget/0", "ButtonSalvage", "ProfileSkinWidget/2", "ProfileSkinWidget/3", "ProfileSkinWidget/4"];
}

/// <summary>One attribute is locked and the button pressed: --after 0.3, 1.1 and 2 show the steps of the reveal.</summary>
public class ReforgeExhibit : ProfileWeaponsExhibit
{
    protected override string[] Clicks => [.. base.Clicks, "ItemGroup/ButtonReforge", "AttributeGroup1/Button", "Reforge/ButtonReforge"];
}
