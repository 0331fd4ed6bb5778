namespace Quarnel;

static class ListExtensions
{
    /// <summary>Puts an element into the place of the first that it stands for, or at the end when there is none.</summary>
    public static void Replace<T>(this List<T> list, T element, Predicate<T> isOld)
    {
        var place = list.FindIndex(isOld);
        if (place < 0) list.Add(element);
        else list[place] = element;
    }
}
