namespace Vorrelund.Tests;

/// <summary>A bag is written as its positions: a letter for the kind and a digit for how many of ten there are, "." for an empty one.</summary>
public class InventoryTests
{
    private const uint Stack = 10;

    private static uint sID;

    private static Item Ammo(char kind, uint count)
    {
        string columns = $"{(uint)kind} 0 0 {Stack} model icon";
        var item = new ItemAmmunition(++sID, new AmmunitionData(new Row(new TableText("AmmunitionData", columns), Row.Split(columns))));
        item.SetCount(count);
        return item;
    }

    private static Inventory Bag(string places)
    {
        var bag = new Inventory();
        var entries = places.Split(' ');
        bag.SetStorageBaseCapacity((ushort)entries.Length);
        for (int i = 0; i < entries.Length; i++)
            if (entries[i] != ".") bag.GetStorageSlot((ushort)i)!.SetItem(Ammo(entries[i][0], uint.Parse(entries[i][1..])));
        return bag;
    }

    private static string Show(Inventory bag) => string.Join(' ', Enumerable.Range(0, bag.GetStorageCapacity()).Select(place =>
        bag.GetStorageSlot((ushort)place)!.GetItem() is { } item ? $"{(char)item.GetKind()}{item.GetCount()}" : "."));

    [Theory]
    [InlineData(". b3 . . a7 a2", 2, true, ". b3 a7 a2 . .")]
    [InlineData("a1 a2 a3 a4", 1, false, "a1 a2 a3 a4")]
    [InlineData("a1 . . a4", 2, true, "a1 a4 . .")]
    [InlineData("a1 .", 3, false, "a1 .")]
    [InlineData("a1 b2", 0, true, "a1 b2")]
    public void ABagMakesRoomBeforeItShrinks(string before, ushort positions, bool fits, string after)
    {
        using var game = Game.Start(new Main());
        var bag = Bag(before);
        Assert.Equal(fits, bag.IsStorageCapacityFreeable(positions));
        Assert.Equal(fits, bag.FreeStorageCapacity(positions));
        Assert.Equal(after, Show(bag));
        if (fits) Assert.True(bag.IsStorageCapacityFree(positions));
    }

    [Theory]
    [InlineData(". b1 . a10 a4", 'a', 4, 16 + Stack)]
    [InlineData("a10 . b1 .", 'a', 1, 2 * Stack)]
    [InlineData("a10 b3 c9", 'a', null, 0)]
    [InlineData("a10 b3 c9", 'c', 2, 1)]
    public void MoreOfAKindGoesToItsStackFirst(string places, char kind, int? place, uint room)
    {
        using var game = Game.Start(new Main());
        var bag = Bag(places);
        Assert.Equal(place, (int?)bag.GetStorageSlotForItem(ItemType.IT_AMMUNITION, kind)?.GetPosition());
        Assert.Equal(room, bag.GetStorageCapacityForItem(Ammo(kind, 1)));
    }

    [Theory]
    [InlineData(2.5f, 1, 1)]
    [InlineData(3, 0.5f, 1)]
    [InlineData(3.5f, 0.5f, 0)]
    public void OnlyWholePositionsAreLost(float extra, float less, ushort lost)
    {
        var bag = new Inventory();
        bag.SetStorageBaseCapacity(10);
        bag.SetStorageExtraCapacity(extra);
        Assert.Equal(lost, bag.CalcStorageCapacityLoss(less));
        ushort before = bag.GetStorageCapacity();
        bag.SetStorageExtraCapacity(extra - less);
        Assert.Equal(lost, before - bag.GetStorageCapacity());
        Assert.Null(bag.GetStorageSlot(bag.GetStorageCapacity()));
    }

    [Fact]
    public void ItemsAreGroupedFromTheBack()
    {
        using var game = Game.Start(new Main());
        var bag = Bag(". . a1 . . b2 . . . a3");
        Assert.Equal(["a3 a1", "b2"], bag.GetStorageItems(ItemType.IT_AMMUNITION)
            .Select(group => string.Join(' ', group.Value.Select(item => $"{(char)group.Key}{item.GetCount()}"))));
        Assert.Equal(9, bag.GetStorageSlotByItemFromBack(ItemType.IT_AMMUNITION, 'a')!.GetPosition());
        Assert.Equal((0.3f, 0), (bag.GetStorageFillAmount(), new Inventory().GetStorageFillAmount()));
    }
}
