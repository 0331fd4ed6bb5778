namespace Quarnel;

/// <summary>
/// Decides where on the board each order hangs. Entry d of a slot order is the slot of the d-th order, and the entries after the
/// last order are the free slots.
/// </summary>
public static class OrderSlots
{
    const char Separator = '|';

    /// <summary>The number of orders on a new board, whose places are shuffled.</summary>
    const int ShuffledOrders = 3;

    /// <summary>Reads a saved slot order, or deals a new one if the text does not name every slot once.</summary>
    public static int[] Read(string saved, int slotCount, Random random)
    {
        int[] slots = [.. Enumerable.Range(0, slotCount)];
        int[] read = [.. saved.Split(Separator).Select(slot => slot.ToInt())];
        if (read.Order().SequenceEqual(slots)) return read;
        for (var i = 0; i < ShuffledOrders; i++)
        {
            var other = random.Next(slotCount);
            (slots[i], slots[other]) = (slots[other], slots[i]);
        }
        return slots;
    }

    public static string Write(int[] slots) => string.Join(Separator, slots);

    /// <summary>Frees the slot of a shipped order and uses the first free one instead.</summary>
    public static int[] RefreshOrder(int[] slots, int orderCount, int shipped)
    {
        if (orderCount >= slots.Length) return slots;
        int[] used = [.. slots[..orderCount].Where(slot => slot != slots[shipped]).Append(slots[orderCount..].Min()).Order()];
        return [.. used, .. slots.Except(used).Order()];
    }
}
