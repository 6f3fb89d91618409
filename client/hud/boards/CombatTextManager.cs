namespace Vorrelund;

/// <summary>The numbers over one unit or creature.</summary>
public class CombatTextManager(Node parent)
{
    private const float BurstTime = 0.2f, NearestSpread = 20, FarthestSpread = 30;

    private readonly List<CombatText> mItems = [];

    public void Pop(string text, Color color, CombatText.Style style)
        => mItems.Add(new CombatText(parent, text, color, style, style.HasFlag(CombatText.Style.Spread) ? FindRoom() : Vector2.Zero));

    public void Update(float deltaTime)
    {
        foreach (var item in mItems) item.Update(deltaTime);
        foreach (var item in mItems)
            if (!item.IsAlive()) item.Destroy();
        mItems.RemoveAll(item => !item.IsAlive());
    }

    public void Destroy()
    {
        mItems.ForEach(item => item.Destroy());
        mItems.Clear();
    }

    /// <summary>Finds a place for the next number of a shotgun's burst, around those that it shows already.</summary>
    private Vector2 FindRoom()
    {
        var burst = mItems.Where(item => item.Styles.HasFlag(CombatText.Style.Spread) && item.GetLife() < BurstTime)
            .Select(item => item.Offset).ToList();
        if (burst.Count == 0) return Vector2.Zero;
        var middle = burst.Aggregate(Vector2.Add) / burst.Count;
        float distance = burst.Max(offset => Vector2.Distance(offset, middle))
            + Game.Random.Between(NearestSpread, FarthestSpread);
        var (sin, cos) = MathF.SinCos(Game.Random.NextSingle() * MathF.Tau);
        return middle + new Vector2(cos, sin) * distance;
    }
}
