namespace Vorrelund;

/// <summary>
/// The second page of the warehouse, named after the chips of badges. It lists the clothes on loan, on cards that are taller than the others.
/// </summary>
public class GUIEntityBadgeChip() : DepotPage("BadgeChipItem", WarehouseItemPage.WIP_CHAREACTER, AssetBundleNames.GUI)
{
    private const float LineStep = 273;

    protected override (Vector2 Start, Vector2 Step) Grid => (Vector2.Zero, new(Step, LineStep));
    protected override float GetContentHeight(int count) => (count + Columns - 1) / Columns * LineStep;

    protected override void SetupItem(Node cell, WarehouseItem item)
    {
        base.SetupItem(cell, item);
        TooltipTrigger.AddText(cell, Utility.GetColoredText(Color.White, GetData(item)!.mDescription));
    }

    protected override void HandleButtonExchangeClicked(WarehouseItem item) => AskForExchange(item);
}
