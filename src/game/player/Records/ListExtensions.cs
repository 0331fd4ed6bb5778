namespace Quarnel;

static class ListExtensions
{
    /// <summary>Replaces the first matching element, or appends the new one if nothing matches.</summary>
    public static void Replace<T>(this List<T> list, T element, Predicate<T> isOld)
    {
        var index = list.FindIndex(isOld);
        if (index < 0) list.Add(element);
        else list[index] = element;
    }
}
