namespace Vorrelund;

/// <summary>Short hints on how to play, in a column at the left edge, the oldest on top.</summary>
public class GUIEntityBattleTip : GUIEntity
{
    private const float Left = 20, Step = 55;

    private readonly List<Item> mItems = [];

    public T Pop<T>() where T : Item, new()
    {
        var item = new T();
        mItems.Add(item);
        AdjustItems();
        item.LocateImmediately();
        return item;
    }

    public override void Update(float deltaTime)
    {
        if (SlidingItem.Update(mItems, deltaTime)) AdjustItems();
    }

    public override void Destroy()
    {
        foreach (var item in mItems) item.Destroy();
        mItems.Clear();
    }

    private void AdjustItems()
    {
        for (int i = 0; i < mItems.Count; i++) mItems[i].SetLocation(new Vector2(Left, -Step * i));
    }

    /// <summary>One hint. Its text stands in its template.</summary>
    public abstract class Item : SlidingItem
    {
        private const float HoldTime = 30;

        protected Item(string template) : base(template, GUISystem.Instance.GetLayer(GUISystem.LayerDefault), HoldTime)
            => mWindow.Index = Defines.BattleGUILayerBack;
    }

    public class ItemMove() : Item("BattleTip_0");
    public class ItemAttack() : Item("BattleTip_1");
    public class ItemInventory() : Item("BattleTip_2");
    public class ItemSnipe() : Item("BattleTip_3");
}
