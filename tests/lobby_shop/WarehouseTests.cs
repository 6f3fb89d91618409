namespace Vorrelund.Tests;

public class WarehouseTests
{
    private const string Grid = "DepotFrame/Scroll View/Viewport/Content";

    internal static WarehouseItem Item(uint id, uint kind, uint count)
        => new(new WarehouseItemInstance(new NetReader(Wire.Packet(NetMessage.MSG_NULL, id, kind, count))));

    /// <summary>A gun on loan, two boosts, and what no page lists: an empty stack and an unknown kind.</summary>
    private static Lobby OpenWindow()
    {
        var lobby = new Lobby(() => Array.ForEach([Item(1, 9, 1), Item(2, 1, 1), Item(3, 3, 2), Item(4, 5, 0), Item(5, 99, 1)],
            LocalPlayer.Instance.GetDepot().StoreWarehouseItem));
        lobby.Click("SystemBar/GroupButton/ButtonDepot");
        return lobby;
    }

    [Fact]
    public void AnItemStaysSelectedUntilItIsUsedUp()
    {
        using var lobby = OpenWindow();
        lobby.Click(Assert.Single(lobby.Get(Grid).Children));
        Assert.Single(lobby.Get("Warehouse/UseObj/Model").Get<ModelView>().AttachPoint.Children);

        lobby.Click("Warehouse/TabGroup/Tab_Material");
        Assert.False(lobby.Shows("Warehouse/UseObj"));
        lobby.Click(lobby.Get(Grid).Children[1]);
        lobby.Click("Warehouse/UseObj/ButtonUse");
        lobby.AssertSent(NetMessage.MSG_WAREHOUSE_ITEM_USE, 3u, 3u, 1u);

        lobby.Hear(NetMessage.MSG_WAREHOUSE_ITEM_USE, 3u, 3u, 1u);
        Assert.Equal(("Used: Lucky Penny", "Lucky Penny"), (lobby.Toast, lobby.Text("Warehouse/UseObj/Name")));
        Assert.Equal([false, true], lobby.Get(Grid).Children.Select(cell => cell.Get("IconGroup/SelectFrame").Active));
        lobby.Hear(NetMessage.MSG_WAREHOUSE_ITEM_USE, 3u, 3u, 1u);
        Assert.Single(lobby.Get(Grid).Children);
        Assert.False(lobby.Shows("Warehouse/UseObj"));
        Assert.Empty(Log.Problems);
    }

    [Theory]
    [InlineData(8, true)]
    [InlineData(12, false)]
    public void APointerThatMovesSelectsNothing(float way, bool selected)
    {
        using var lobby = OpenWindow();
        var middle = lobby.Get(Grid).Children[0].Bounds.Center;
        var finger = Input.Touch(new Vector2(middle.X, middle.Y));
        lobby.Frames(1);
        finger.Position += new Vector2(0, way);
        lobby.Frames(1);
        finger.Lift();
        lobby.Frames(2);
        Assert.Equal(selected, lobby.Shows("Warehouse/UseObj"));
    }
}
