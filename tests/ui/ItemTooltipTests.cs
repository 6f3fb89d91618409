using Vorrelund.Gallery;

namespace Vorrelund.Tests;

/// <summary>What the tooltip says about things in battle.</summary>
public class ItemTooltipTests
{
    [Theory]
    [InlineData(ItemType.IT_GUN, 1, "^Ammo: .+$")]
    [InlineData(ItemType.IT_AMMUNITION, 1, "^Fits: [^,]+(, [^,]+)*$")]
    [InlineData(ItemType.IT_CONSUMABLE, 1, "^$")]
    [InlineData(ItemType.IT_MELEE, 1, "^$")]
    public void ItSaysWhatAThingIsGoodFor(ItemType type, uint kind, string expected)
    {
        using var game = StartInLobby();
        Assert.Matches(expected, Describe(Item.Create(1, type, kind)!));
    }

    [Fact]
    public void ArmourTellsHowMuchOfItIsLeft()
    {
        using var game = StartInLobby();
        var vest = EquipmentDataManager.Instance.GetDataByEquipmentSlot(EquipmentSlot.ES_VEST)!;
        var armour = (ItemArmor)Item.Create(1, ItemType.IT_EQUIPMENT, vest.mKind)!;
        float full = armour.GetMaxDurability();
        armour.TakeDamage(full * 0.6f + 0.1f);
        Assert.Contains($" {(full * 0.4f - 0.1f).ToText("N0")}/{full.ToText("N0")}", Describe(armour));

        var window = Scene.Canvas.Search("ItemTooltip")!;
        var text = window.Get<Text>("Description");
        Assert.Equal(text.PreferredHeight, text.Node.Height, 0.1f);
        Assert.Equal(-text.Node.Y + text.Node.Height + text.Node.X, window.Height, 0.1f);
    }

    private static Game StartInLobby()
    {
        var game = Game.Start(new Main());
        Settings.Instance.Language = Language.English;
        game.Until(() => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        Sample.FillAccount();
        return game;
    }

    private static string Describe(Item item)
    {
        var trigger = new Node("Slot", Scene.Canvas).Add(new TooltipTrigger { tooltipName = ItemTooltip.Name });
        trigger.userData[ItemTooltip.DataItem] = item;
        Assert.True(TooltipManager.Instance.GetTooltip(ItemTooltip.Name)!.OnShow(trigger));
        return Scene.Canvas.Search("ItemTooltip")!.Get<Text>("Description").Content;
    }
}
