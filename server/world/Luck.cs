namespace Vorrelund.Server;

internal static class Luck
{
    /// Picks one at random. The chances need not add up to one.
    public static T Draw<T>(IReadOnlyCollection<T> all, Func<T, float> chance)
    {
        float luck = Random.Shared.NextSingle() * all.Sum(chance);
        foreach (var one in all)
            if ((luck -= chance(one)) < 0) return one;
        return all.Last(one => chance(one) > 0);
    }
}
