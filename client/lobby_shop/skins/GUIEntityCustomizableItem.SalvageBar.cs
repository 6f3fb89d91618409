namespace Vorrelund;

public partial class GUIEntityCustomizableItem
{
    /// <summary>Under the skins: the player picks copies that he does not need, sees what materials they give, and breaks them up.</summary>
    private class SalvageBar
    {
        private const uint TextPickSome = 15030, TextWornBy = 15031, TextYouGet = 15033, TextTimed = 15180;
        private const float IconGap = 5, SlotGap = 15;

        public bool mSalvageSelecting;
        private readonly Node mSalvageGroup;
        private readonly Action mChanged;
        private readonly List<SkinItem> mSalvagedList = [];

        /// <summary>`changed` is called when the picking begins or ends, and after each pick.</summary>
        public SalvageBar(Node group, Action changed)
        {
            (mSalvageGroup, mChanged) = (group, changed);
            group.AddButton("ButtonSalvage", () => SetSelecting(true));
            group.AddButton("SelectingGroup/ButtonSalvageConfirm", HandleButtonSalvageConfirmClicked);
            group.AddButton("SelectingGroup/ButtonSalvageCancel", () => SetSelecting(false));
        }

        public bool IsPicked(SkinItem item) => mSalvagedList.Contains(item);

        public void SetSelecting(bool selecting)
        {
            mSalvageSelecting = selecting;
            mSalvagedList.Clear();
            RefreshSalvageGroup();
        }

        /// <summary>Picks a copy, or drops it again. Copies on loan and copies that a character uses cannot be picked.</summary>
        public void Toggle(SkinItem item)
        {
            if (LocalPlayer.Instance.GetDepot().GetSkin(item.ID) is not { } copy) return;
            if (copy.GetInstance().mExpireTime != 0) GUIEntitySystemMessage.Notify(Utility.GetText(TextTimed));
            else if (LocalPlayer.Instance.GetSkinApplyManager().GetSkins().FirstOrDefault(apply => apply.mSkin == item.ID) is { } worn)
            {
                if (UnitDataManager.Instance.GetData(worn.mCharacter) is { } wearer)
                    GUIEntitySystemMessage.Notify(Utility.GetText(TextWornBy, wearer.mName));
            }
            else
            {
                if (!mSalvagedList.Remove(item)) mSalvagedList.Add(item);
                RefreshSalvageGroup();
            }
        }

        private void HandleButtonSalvageConfirmClicked()
        {
            var request = new NetPacket(NetMessage.MSG_SKIN_SALVAGE).Push((ushort)mSalvagedList.Count);
            foreach (var item in mSalvagedList) request.Push(item.ID);
            if (mSalvagedList.Count > 0) Send(request);
            SetSelecting(false);
        }

        private void RefreshSalvageGroup()
        {
            mSalvageGroup.Get("ButtonSalvage").Active = mSalvageGroup.Get("ButtonEquip").Active = !mSalvageSelecting;
            mSalvageGroup.Get("SelectingGroup").Active = mSalvageSelecting;
            RefreshRewards(mSalvageGroup.Get("SelectingGroup"));
            mChanged();
        }

        /// <summary>Shows the materials in a line after the words: one piece for each pick.</summary>
        private void RefreshRewards(Node group)
        {
            var words = group.Get<Text>("SalvageText");
            words.Content = Utility.GetText(mSalvagedList.Count == 0 ? TextPickSome : TextYouGet);
            var tally = mSalvagedList.CountBy(item => Defines.SkinSalvageCurrency[item.Data.mQuality]).ToArray();
            float x = words.Node.X + words.PreferredWidth;
            for (int i = 0; i < Defines.SalvageCurrencyCount; i++)
            {
                var icon = group.Get($"RewardIcon{i}");
                var text = group.Get<Text>($"RewardText{i}");
                icon.Active = text.Node.Active = i < tally.Length;
                if (i >= tally.Length) continue;
                icon.SetPicture("", Utility.GetCurrencyIcon(tally[i].Key));
                text.Content = Utility.GetCurrencyColoredText(tally[i].Key, tally[i].Value.ToText());
                (icon.X, text.Node.X) = (x, x + icon.Width + IconGap);
                x = text.Node.X + text.PreferredWidth + SlotGap;
            }
        }
    }
}
