namespace Vorrelund;

/// <summary>Feeds materials to a badge. It proposes what reaches the cap, and shows what the player's own choice would bring and cost.</summary>
public class GUIEntityBadgeLevelUpgrade : GUIEntity, GUIEntityProfile.IPage
{
    private const uint TextEnough = 15231, TextNoMaterial = 15320, TextRankFirst = 15321, TextFullyUpgraded = 15322;

    public static readonly CurrencyType[] Materials =
    [
        CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_0,
        CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_1,
        CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_2,
    ];

    /// <summary>The number that is chosen of each material.</summary>
    private readonly long[] mUpgradeMaterials = new long[Materials.Length];
    private readonly PaidRequest mUpgrade = new();
    private Badge mBadge = null!;

    private IEnumerable<(CurrencyType Material, long Count)> Chosen => Materials.Zip(mUpgradeMaterials).Where(choice => choice.Second > 0);
    private long GetMaterialExperiences() => Chosen.Sum(choice => choice.Count * Utility.GetBadgeMaterialExperience(choice.Material));
    private Price GetMaterialCosts()
        => new(CurrencyType.CRT_SILVER, Chosen.Sum(choice => choice.Count * Utility.GetBadgeMaterialCost(choice.Material)));

    /// <summary>Asks for levels, whatever its name says.</summary>
    public static void RequestBadgeRankUpgrade(uint badge, IReadOnlyList<(CurrencyType Material, long Count)> materials)
    {
        var request = new NetPacket(NetMessage.MSG_BADGE_LEVEL_UPGRADE).Push(badge).Push((ushort)materials.Count);
        foreach (var (material, count) in materials) request.Push((ushort)material).Push(count);
        Send(request);
    }

    public override void Initialise()
    {
        Open("BadgeLevelUpgrade");
        AddButton("Panel/Background/ButtonClose", Close);
        AddButton("Panel/ButtonCancel", Close);
        AddButton("Panel/ButtonLevelUpgrade", HandleButtonLevelUpgradeClicked);
        foreach (var (idx, material) in Materials.Index())
        {
            var counter = mWindow.Get($"Panel/MaterialGroup/Material_{idx}");
            var name = Utility.GetText(Utility.GetCurrencyName(material));
            TooltipTrigger.AddStandard(counter.Get("Icon"), name, Utility.GetText(Utility.GetCurrencyDescription(material)));
            counter.SetPicture("Icon/Frame/Background/Icon", Utility.GetCurrencyIcon(material));
            counter.SetText("Name", name);
            counter.SetText("Experience", "+" + Utility.GetBadgeMaterialExperience(material).ToText("N0"));
            counter.AddButton("CountGroup/ButtonMinus", () => HandleMaterialMinus(idx));
            counter.AddButton("CountGroup/ButtonAdd", () => HandleMaterialAdd(idx));
        }
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is BadgeLevelUpgraded) SetBadge(mBadge);
        if (accountEvent is PlayerChanged) HandleMoneyChanged();
    }

    /// <summary>Lowers the chosen amounts to what the player still owns: the materials may be deducted after the upgrade is reported.</summary>
    private void HandleMoneyChanged()
    {
        for (int idx = 0; idx < Materials.Length; idx++) mUpgradeMaterials[idx] = Math.Min(mUpgradeMaterials[idx], GetOwned(idx));
        Refresh();
    }

    public void SetBadge(Badge badge)
    {
        mBadge = badge;
        mUpgrade.HandleAnswered();
        AutoPickMaterials();
        Refresh();
    }

    private static long GetOwned(int idx) => LocalPlayer.Instance.GetMoney(Materials[idx]);

    /// <summary>Chooses materials up to the cap, the smallest first. The last piece may bring more than the badge can take.</summary>
    private void AutoPickMaterials()
    {
        long remaining = BadgeLevels.GetExperienceCapacity(mBadge.Stats);
        foreach (var (idx, material) in Materials.Index())
        {
            long each = Utility.GetBadgeMaterialExperience(material);
            mUpgradeMaterials[idx] = Math.Min((long)MathF.Ceiling((float)remaining / each), GetOwned(idx));
            remaining = Math.Max(0, remaining - each * mUpgradeMaterials[idx]);
        }
    }

    private void Refresh()
    {
        RefreshInfo();
        RefreshMaterial();
    }

    private void RefreshInfo()
    {
        var group = mWindow.Get("Panel/BadgeGroup");
        var stats = mBadge.Stats;
        var table = BadgeStatDataManager.Instance;
        var (destLevel, destExperience) = BadgeLevels.CalcDestExperience(stats, GetMaterialExperiences());
        group.ShowHead(mBadge, stats.mRank, $"{stats.mLevel}/{mBadge.MaxLevel}");
        group.PlaceStarsAfterName();
        group.Get("StatGroup").ShowStats(mBadge,
            stat => " + " + BadgeFilling.Highlight(table.FormatStat(stat, table.CalcStat(stat, destLevel) - table.CalcStat(stat, stats.mLevel))));

        var experience = group.Get("ExperienceGroup");
        experience.ShowExperience(stats.mLevel, stats.mExperience, atCap: destLevel == mBadge.MaxLevel);
        experience.SetText("NextLevel", Utility.GetText(TextDefines.TEXT_BADGE_LEVEL, BadgeFilling.Highlight($"{destLevel}")));
        experience.Get<Image>("ExperienceBarGroup/NextBar").Amount
            = destLevel == stats.mLevel ? BadgeLevels.GetProgress(destLevel, destExperience) : 1;
    }

    private void RefreshMaterial()
    {
        foreach (var (idx, count) in mUpgradeMaterials.Index())
            SetText($"Panel/MaterialGroup/Material_{idx}/CountGroup/Count", $"{count.ToText("N0")}/{GetOwned(idx).ToText("N0")}");
        mWindow.Get("Panel/MaterialGroup/CostGroup").ShowCost(GetMaterialCosts());
    }

    private void HandleMaterialMinus(int idx)
    {
        if (mUpgradeMaterials[idx] > 0) mUpgradeMaterials[idx]--;
        Refresh();
    }

    private void HandleMaterialAdd(int idx)
    {
        if (mUpgradeMaterials[idx] >= GetOwned(idx)) return;
        if (GetMaterialExperiences() >= BadgeLevels.GetExperienceCapacity(mBadge.Stats)) GUIEntitySystemMessage.Notify(Utility.GetText(TextEnough));
        else mUpgradeMaterials[idx]++;
        Refresh();
    }

    private void HandleButtonLevelUpgradeClicked()
    {
        if (mBadge.Stats.mLevel >= mBadge.MaxLevel)
        {
            GUIEntitySystemMessage.Notify(Utility.GetText(mBadge.Stats.mRank < mBadge.Data?.mMaxRank ? TextRankFirst : TextFullyUpgraded));
            return;
        }
        if (mUpgrade.IsUnderWay || !GetMaterialCosts().Check()) return;
        if (!Chosen.Any())
        {
            GUIEntitySystemMessage.Notify(Utility.GetText(TextNoMaterial));
            return;
        }
        RequestBadgeRankUpgrade(mBadge.ID, [.. Chosen]);
        mUpgrade.HandleSent();
    }
}
