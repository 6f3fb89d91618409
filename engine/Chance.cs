namespace Vorrelund.Engine;

public static class Chance
{
    extension(Random random)
    {
        public float Between(float least, float most) => least + (most - least) * random.NextSingle();
        public T Pick<T>(IReadOnlyList<T> all) => all[random.Next(all.Count)];

        /// <summary>Picks one, each as likely as its weight says. The weights need not add up to one.</summary>
        public T Pick<T>(IReadOnlyCollection<T> all, Func<T, float> weight)
        {
            float left = random.NextSingle() * all.Sum(weight);
            foreach (var one in all)
            {
                left -= weight(one);
                if (left < 0) return one;
            }
            return all.Last(one => weight(one) > 0);        // rounding has left something over
        }
    }
}
