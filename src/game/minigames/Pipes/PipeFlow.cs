namespace Quarnel;

/// <summary>One search of the board: floods the pipes from every head and records where the water stops.</summary>
sealed class PipeFlow
{
    const int Row = ItemManagement.Row;

    readonly IReadOnlyList<ItemCtr> cells;
    readonly HashSet<Item> NeedCheckTailList;

    public PipeFlow(IReadOnlyList<ItemCtr> cells)
    {
        this.cells = cells;
        var pieces = cells.SelectMany(cell => cell.items).ToList();
        NeedCheckTailList = [.. pieces.Where(piece => piece.Name.EndsWith("Tail"))];
        foreach (var piece in pieces) piece.ResetConnted();
        foreach (var head in pieces.Where(piece => piece.Name.EndsWith("Head"))) Flood(head);
    }

    /// <summary>Whether every tail was reached by water of its own color.</summary>
    public bool IsSolved => NeedCheckTailList.Count == 0;

    /// <summary>The first piece from which the water could not go on.</summary>
    public Item? DeadEnd { get; private set; }

    /// <summary>The pipe to turn next: the dead end itself, else a neighbor of it, else any pipe that is still wrong.</summary>
    public Item? FindHint(IReadOnlyList<int> solution)
    {
        if (DeadEnd is not { } end) return null;
        var neighbors = Item.Sides.Where(side => !end.GetIsConnted(side)).SelectMany(side => Neighbors(end, side));
        return neighbors.Prepend(end).Concat(cells.SelectMany(cell => cell.items))
            .FirstOrDefault(piece => piece.IsPipe && !piece.MatchesTurn(solution[piece.Cell.Index]));
    }

    /// <summary>Depth first. Each side is joined at most once, so loops end.</summary>
    void Flood(Item piece)
    {
        var wentOn = false;
        foreach (var side in Item.Sides)
        {
            if (piece.GetIsConnted(side) || !piece.IsOpen(side) || Join(piece, side) is not { } next) continue;
            if (!next.IsPipe && next.color == piece.color)
            {
                NeedCheckTailList.Remove(next);
                return;
            }
            wentOn = true;
            Flood(next);
        }
        if (!wentOn) DeadEnd ??= piece;
    }

    Item? Join(Item piece, PipeSide side)
    {
        var facing = Item.Opposite(side);
        if (Array.Find(Neighbors(piece, side), neighbor => neighbor.IsOpen(facing)) is not { } next) return null;
        piece.SetIsConnted(side);
        next.SetIsConnted(facing);
        if (next.IsPipe) next.color = piece.color;
        return next;
    }

    Item[] Neighbors(Item piece, PipeSide side)
    {
        var (row, column) = Math.DivRem(piece.Cell.Index, Row);
        row += side switch { PipeSide.Up => -1, PipeSide.Down => 1, _ => 0 };
        column += side switch { PipeSide.Left => -1, PipeSide.Right => 1, _ => 0 };
        return row is >= 0 and < Row && column is >= 0 and < Row ? cells[row * Row + column].items : [];
    }
}
