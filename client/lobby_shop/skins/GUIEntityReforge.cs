using System.Collections;

namespace Vorrelund;

/// <summary>
/// Rolls the attributes of an owned skin again, for a piece of material; keeping some of them costs gold. The new ones appear one by one.
/// </summary>
public class GUIEntityReforge : GUIEntity, GUIEntityProfile.IPage
{
    private const float BaseHeight = 316, RowHeight = 65, FrameInterval = 0.0667f, IconSeconds = 0.8f, RowSeconds = 0.2f;
    private const uint TextKeepOneOpen = 15040, TextCost = 15041, TextLockTooltip = 15058;

    private static readonly Color sRange = new(198, 199, 198);

    private readonly StateMachine mStateMachine = new();
    private readonly bool[] mLocked = new bool[Defines.MAX_SKIN_ATTRIBUTES];
    private Node mPanel = null!;
    private Item mValueItem = null!;
    private Item[] mAttributeItems = [];
    private Button mButtonReforge = null!;
    private FrameAnimator mEffect = null!;
    private Skin? mSkin;
    private List<RolledAttribute> mAttributes = [];
    private Quality mQuality;

    private IEnumerable<Item> UnlockedItems => mAttributes.Where(each => !mLocked[each.Slot]).Select(each => mAttributeItems[each.Slot]);
    private int Locks => mAttributes.Count(attribute => mLocked[attribute.Slot]);
    private Price Material => new(Defines.SkinSalvageCurrency[(int)mQuality], 1);
    private Price Gold => new(CurrencyType.CRT_GOLD, (long)Defines.SkinReforgeLockPrice[(int)mQuality, Math.Min(Locks, mLocked.Length - 1)]);

    public override void Initialise()
    {
        Open("Reforge");
        mPanel = mWindow.Get("Panel");
        mPanel.AddButton("ButtonCancel", Close);
        mButtonReforge = mPanel.AddButton("ButtonReforge", HandleButtonReforgeClicked);
        mPanel.SetText("ConsumeTitle", Utility.GetText(TextCost) + Utility.GetText(TextDefines.TEXT_COLON));
        mEffect = FrameAnimator.Add(mPanel.Get("Icon"), "VL_UI_Effect_Reforged", 16, FrameInterval, loop: false);
        mValueItem = new Item(mPanel.Get("Group/ValueGroup"), "ValueTitle", "Value");
        mAttributeItems = [.. Enumerable.Range(0, mLocked.Length).Select(SetupAttributeItem)];
        ShowMaterial(true);
    }

    public override void Destroy()
    {
        base.Destroy();
        ShowMaterial(false);
    }

    public override void Update(float deltaTime) => mStateMachine.Update();

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is SkinReforged reforged && reforged.Skin == mSkin) HandleReforged();
    }

    /// <summary>Shows a skin. If not immediately, the new values wait in their rows to be revealed.</summary>
    public void SetSkin(Skin skin, bool immediately)
    {
        if (SkinDataManager.Instance.GetData(skin.GetInstance().mStats.mKind) is not { } data) return;
        mSkin = skin;
        mAttributes = RolledAttribute.Of(skin);
        mQuality = (Quality)data.mQuality;
        mPanel.Height = BaseHeight + RowHeight * mAttributes.Count;
        mPanel.SetText("Name", Utility.GetQulityText(mQuality, data.mName));
        mPanel.SetPicture("Icon", data.mIcon, AssetBundleNames.Icon);
        mPanel.Get<Image>("Quality").Color = Utility.GetQualityColor(mQuality);
        mPanel.SetPicture("ConsumeTitle/IconMeterial", Utility.GetCurrencyIcon(Material.Currency));

        foreach (var item in mAttributeItems) item.Group.Active = false;
        foreach (var attribute in mAttributes)
            mAttributeItems[attribute.Slot].Set(GetTitle(attribute), attribute.ValueText, attribute.Value, immediately);
        mValueItem.Set(Utility.GetText(TextDefines.TEXT_VALUE), RolledAttribute.GetValueText(skin), skin.GetValue(), immediately);
        RefreshConsume();
    }

    public void LockAttribute(int index)
    {
        if (!mLocked[index] && Locks + 1 >= mAttributes.Count)
        {
            GUIEntitySystemMessage.Notify(Utility.GetText(TextKeepOneOpen));
            return;
        }
        mLocked[index] = !mLocked[index];
        var group = mAttributeItems[index].Group;
        group.Get("Locked").Active = mLocked[index];
        group.Get("ButtonLock/Highlight").Active = mLocked[index];
        RefreshConsume();
    }

    public void RefreshConsume() => mPanel.SetText("ConsumeTitle/Gold", Gold.Amount.ToText());

    /// <summary>The button is locked until the answer has been revealed, so that nobody pays twice for one click.</summary>
    public void HandleButtonReforgeClicked()
    {
        if (mSkin == null || !Material.Check() || !Gold.Check()) return;
        var request = new NetPacket(NetMessage.MSG_SKIN_REFORGE).Push(mSkin.GetInstance().mID);
        foreach (bool locked in mLocked) request.Push((ushort)(locked ? 1 : 0));
        Send(request);
        mButtonReforge.Usable = false;
    }

    // ---------- the reveal

    private void HandleReforged()
    {
        if (mStateMachine.Busy())
        {
            mStateMachine.Clear();
            foreach (var item in UnlockedItems) item.ShowData();
        }
        var before = mAttributes;
        SetSkin(mSkin!, immediately: false);

        // A row that was locked after the request had gone has changed all the same, and must not keep its old number.
        var revealed = mAttributes.Where(attribute => !mLocked[attribute.Slot] || !before.Contains(attribute));
        mStateMachine.PushState(StateReforged([mValueItem, .. revealed.Select(attribute => mAttributeItems[attribute.Slot])]));
    }

    private IEnumerable StateReforged(Item[] items)
    {
        PlayEffect(mEffect);
        yield return UtilityStates.Delay(IconSeconds);
        foreach (var item in items)
        {
            PlayEffect(item.Effect);
            yield return UtilityStates.Delay(RowSeconds);
            item.ShowData();
        }
        mButtonReforge.Usable = true;
    }

    private static void PlayEffect(FrameAnimator effect)
    {
        effect.SetPlaying(true);
        effect.Reset();
    }

    // ---------- building it

    private Item SetupAttributeItem(int index)
    {
        var group = mPanel.Get($"Group/AttributeGroup{index}");
        TooltipTrigger.AddText(group.AddButton("ButtonLock/Button", () => LockAttribute(index)).Node, Utility.GetText(TextLockTooltip));
        return new Item(group, "AttributeTitle", "Attribute");
    }

    private static string GetTitle(RolledAttribute attribute)
    {
        var range = "";
        if (attribute.IsMax) range = "(max)";
        else if (attribute.Range is var (min, max)) range = $"({attribute.Format(min)}-{attribute.Format(max)})";
        var space = range == "" ? "" : Utility.GetText(TextDefines.TEXT_SPACE);
        return attribute.Name + space + Utility.GetColoredText(sRange, range) + Utility.GetText(TextDefines.TEXT_COLON);
    }

    private static void ShowMaterial(bool visible)
    {
        GUISystem.Instance.GetEntity<GUIEntitySystemBar>()?.SetShowMaterial(visible);
        GUISystem.Instance.GetEntity<GUIEntityProfile>()?.ShowMaterial(visible);
    }

    /// <summary>
    /// A row with the skin's value or one attribute.
    /// It keeps its new text until that is revealed, with an arrow that compares the number with the one before.
    /// </summary>
    private class Item(Node group, string titlePath, string textPath)
    {
        private string mTitleText = "", mText = "";
        private float mData;

        public Node Group => group;
        public FrameAnimator Effect { get; }
            = FrameAnimator.Add(group.Get("EffectRoot"), "VL_UI_Effect_Reforge_Attribute", 5, FrameInterval, loop: false);

        public void Set(string title, string text, float data, bool immediately)
        {
            Utility.SetCompareArrow(data, mData, group.Get<Image>("Arrow"));
            (mTitleText, mText, mData, group.Active) = (title, text, data, true);
            if (immediately) ShowData();
            group.Get("Arrow").Active = false;
        }

        public void ShowData()
        {
            group.SetText(titlePath, mTitleText);
            group.SetText(textPath, mText);
            group.Get("Arrow").Active = true;
        }
    }
}
