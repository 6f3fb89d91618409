namespace Vorrelund;

/// <summary>A window without a template: one board for each thing of a kind, by the thing's id.</summary>
public abstract class GUIEntityBoards<T> : GUIEntity where T : Board
{
    private readonly Dictionary<uint, T> mItems = [];
    protected Dictionary<uint, T>.ValueCollection Items => mItems.Values;

    protected T? GetItem(uint id) => mItems.GetValueOrDefault(id);

    /// <summary>Adds a board, in place of one with the same id, whose thing is gone.</summary>
    protected void Put(uint id, T item)
    {
        Remove(id);
        mItems[id] = item;
    }

    protected void Remove(uint id)
    {
        if (mItems.Remove(id, out var item)) item.Destroy();
    }

    public override void Update(float deltaTime)
    {
        foreach (var item in mItems.Values) item.Update(deltaTime);
    }

    public override void Destroy()
    {
        foreach (var item in mItems.Values) item.Destroy();
        mItems.Clear();
    }
}
