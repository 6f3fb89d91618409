namespace Vorrelund;

// The view in which the player looks through the nameplates. One that he has unlocked is put on as soon as he selects it.
public partial class GUIEntityPlayerStats
{
    private const float NameplatePitch = 107;
    private const uint TextUnlocked = 15053, TextLocked = 15054;

    private static readonly Color sUnlocked = new(250, 140, 0), sLocked = new(166, 166, 166), sUnselected = new(220, 220, 220, 220);

    private Node mPanelNameplate = null!;
    private Rows<Nameplate> mNameplateItems = null!;
    private Nameplate mNameplateSelected;

    private static Nameplate Applied => (Nameplate)LocalPlayer.Instance.GetPlayerInfo().mNameplate;

    public static void RequestNameplateUpdate(ushort nameplate) => Send(new NetPacket(NetMessage.MSG_NAMEPLATE_UPDATE).Push(nameplate));

    private void SetupNameplates()
    {
        mPanelNameplate = mWindow.Get("Panel/PanelNameplate");
        mNameplateItems = new(mPanelNameplate.Get("PanelLeft/Scroll View/Viewport/Content"), "NameplateItem", (row, nameplate) =>
        {
            row.AddButton("Button", () => SelectNameplate(nameplate));
            RefreshRow(row, nameplate);
        }) { Step = new(0, NameplatePitch) };
    }

    private void RebuildNameplates()
    {
        mNameplateItems.Show(Enum.GetValues<Nameplate>());
        SelectNameplate(Applied);
    }

    private void HandleNameplateUpdate()
    {
        RefreshRows();
        if (IsLocal) ShowNameplate(Applied);
    }

    /// <summary>Shows a nameplate under the character.</summary>
    private void ShowNameplate(Nameplate nameplate) => mAvatarTrans.SetPicture("Nameplate", GetSprite("VL_UI_Nameplate_", nameplate));

    public void SelectNameplate(Nameplate nameplate)
    {
        mNameplateSelected = nameplate;
        RefreshRows();

        var detail = mPanelNameplate.Get("PanelRight");
        bool unlocked = LocalPlayer.Instance.IsNameplateValid(nameplate);
        detail.SetText("PlateName", Utility.GetText(Utility.GetNameplateName(nameplate)));
        detail.SetText("PlateDesc", Utility.GetText(Utility.GetNameplateDesc(nameplate)));
        detail.SetText("PlateState", Utility.GetText(unlocked ? TextUnlocked : TextLocked));
        detail.Get<Text>("PlateState").Color = unlocked ? sUnlocked : sLocked;
        detail.SetPicture("Icon", GetSprite("VL_UI_Nameplate_", nameplate));
        detail.SetPicture("HealthBar", GetSprite("VL_UI_Health_Bar_", nameplate));
        detail.Get("Icon").Active = detail.Get("HealthBar").Active = nameplate != Nameplate.NP_DEFAULT;

        if (unlocked && nameplate != Applied) RequestNameplateUpdate((ushort)nameplate);
    }

    private void RefreshRows()
    {
        foreach (var (row, nameplate) in mNameplateItems.Shown) RefreshRow(row, nameplate);
    }

    private void RefreshRow(Node row, Nameplate nameplate)
    {
        bool locked = !LocalPlayer.Instance.IsNameplateValid(nameplate), selected = nameplate == mNameplateSelected;
        row.SetPicture("Icon", GetSprite("VL_UI_Nameplate_Item_", nameplate));
        row.Get<Image>("Icon").Grey = row.Get("Lock").Active = locked;
        row.SetText("PlateName", Utility.GetText(Utility.GetNameplateName(nameplate)));
        row.Get<Text>("PlateName").Color = selected ? Color.White : sUnselected;
        row.Get("Highlight").Active = selected;
        row.Get("Applying").Active = nameplate == Applied;
    }

    /// <summary>The plain plate has no pictures.</summary>
    private static string GetSprite(string name, Nameplate nameplate)
        => nameplate != Nameplate.NP_DEFAULT && Enum.IsDefined(nameplate) ? name + (int)nameplate : "";
}
