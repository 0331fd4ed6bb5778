namespace Quarnel.Rules;

/// <summary>The values are those of the column "contents" in "RechargeGoogle".</summary>
public enum PackItemKind { Cash = 1, Diamonds, Material, CardItem, Manager, Gold }

/// <summary>One thing that a store pack contains.</summary>
/// <param name="Id">The row of the material, card item or manager; unused for currencies.</param>
public readonly record struct PackItem(PackItemKind Kind, int Id, int Count)
{
    /// <summary>Reads the "kind_id_count" entries of a pack's row, and skips malformed ones.</summary>
    public static IEnumerable<PackItem> In(RowData pack)
    {
        foreach (var entry in pack.GetValue("contents").Split('#', StringSplitOptions.RemoveEmptyEntries))
            if (entry.Split('_').Select(int.Parse).ToArray() is [var kind, var id, var count])
                yield return new PackItem((PackItemKind)kind, id, count);
    }
}
