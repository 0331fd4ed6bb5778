namespace Quarnel.Play;

static class WeightedRandom
{
    /// <summary>A random order in which an item's chance to come first is proportional to its weight.</summary>
    public static List<T> Shuffled<T>(this Random random, IEnumerable<T> items, Func<T, double> weight) =>
        [.. items.OrderBy(item => -Math.Log(1 - random.NextDouble()) / weight(item))];

    public static T Pick<T>(this Random random, IEnumerable<T> items, Func<T, double> weight) =>
        random.Shuffled(items, weight)[0];
}
