namespace Vorrelund;

/// <summary>The skins of a set and what they bring together; lit is what the player's character has.</summary>
public class SkinSetTooltip : Tooltip
{
    public const string Name = "SkinSetTooltip", DataSet = "Set";

    public override string GetName() => Name;

    public override bool OnShow(TooltipTrigger trigger)
    {
        if (trigger.userData.GetValueOrDefault(DataSet) is not uint kind || SkinSetDataManager.Instance.GetData(kind) is not { } set) return false;
        SkinSetText.Clear(GetWindow());
        GetWindow().Height = 6 - SkinSetText.AddSet(GetWindow(), set, GetWindow().Get("Line"), -8);
        return base.OnShow(trigger);
    }
}
