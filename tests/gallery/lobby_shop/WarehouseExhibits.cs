/*
 * Stages the warehouse with a stocked account. Prepare replaces the list of items, OpenWindow
 * turns to the depot tab and Play clicks a cell. Subclasses change one of these steps: another
 * tab, an empty list or, from DepotExhibit on, the older window, whose page is chosen in OpenPage.
 */
using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>The warehouse with every item there is, and the second of its page selected.</summary>
public class WarehouseExhibit : OnlineExhibit
{
    /// <summary>
    /// Each stack raises LastGoodsId for an id of its own. Counts run from 1 to 4: kind 6 gets 1 +
    /// 6 % 4 = 3.
    /// </summary>
    private protected override void Prepare(Account account, WorldServer world)
        => account.Player!.WarehouseItems = [.. WarehouseItemDataManager.Instance.GetDataList().Keys
            .Select(kind => new StackRecord { Id = ++account.Player.LastGoodsId, Kind = kind, Count = 1 + kind % 4 })];

    protected override void OpenWindow() => GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.SetTab(GUIEntitySystemBar.Tab.Depot, false);

    protected override IEnumerable<float> Play()
    {
        yield return 0.3f;
        var cells = Scene.Canvas.Search("DepotFrame")!.Get("Scroll View/Viewport/Content").Children;
        // With fewer than two cells nothing is clicked, so an empty page passes too.
        if (cells.Length > 1) Input.Click(cells[1]);
        yield return 0.1f;
    }
}

public class WarehouseBoostsExhibit : WarehouseExhibit
{
    protected override void OpenWindow()
    {
        base.OpenWindow();
        GUISystem.Instance.GetEntity<GUIEntityWarehouse>()!.SetTab(DepotScreen.Tab.Material);
    }
}

public class WarehouseEmptyExhibit : WarehouseExhibit
{
    private protected override void Prepare(Account account, WorldServer world) => account.Player!.WarehouseItems.Clear();
}

/// <summary>The older warehouse with the older page of chips.</summary>
public class DepotExhibit : WarehouseExhibit
{
    protected override void OpenWindow()
    {
        base.OpenWindow();
        GUISystem.Instance.RemoveEntity<GUIEntityWarehouse>();
        GUISystem.Instance.AddEntity<GUIEntityDepot>();
        // Removes a page by its interface, so that the one from OpenPage takes its place.
        GUISystem.Instance.RemoveEntity<DepotScreen.IPage>();
        OpenPage();
    }

    protected virtual void OpenPage() => GUISystem.Instance.AddEntity<GUIEntityCharacterChip>();
}

public class DepotMaterialExhibit : DepotExhibit
{
    protected override void OpenPage()
    {
        GUISystem.Instance.GetEntity<GUIEntityDepot>()!.SetTab(DepotScreen.Tab.Material);
        // Comes after SetTab, so that a page which the tab brought up makes way for
        // GUIEntityMaterial.
        GUISystem.Instance.RemoveEntity<DepotScreen.IPage>();
        GUISystem.Instance.AddEntity<GUIEntityMaterial>();
    }
}
