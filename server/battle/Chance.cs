namespace Vorrelund.Server;

internal static class Chance
{
    extension(Random random)
    {
        public float Between(float least, float most) => least + (most - least) * random.NextSingle();
        public T Pick<T>(IReadOnlyList<T> all) => all[random.Next(all.Count)];

        /// A weighted random choice.
        public T Pick<T>(IReadOnlyList<T> all, Func<T, float> weight)
        {
            float left = random.NextSingle() * all.Sum(weight);
            return all.FirstOrDefault(one => (left -= weight(one)) < 0) ?? all[^1];
        }
    }
}
