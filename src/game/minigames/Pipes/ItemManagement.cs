using Quarnel.Engine;

namespace Quarnel;

/// <summary>The board of the pipes game. Its children are the cells, row by row.</summary>
public sealed class ItemManagement : Component
{
    public const int Row = 5;
    const float WaveDelaySeconds = 0.03f, SwellSeconds = 0.05f, ShrinkSeconds = 0.02f, WaveScale = 1.5f;

    /// <summary>Raised after the player has turned a cell and the water has been routed again.</summary>
    public event Action? Turned;

    public IReadOnlyList<ItemCtr> Cells { get; private set; } = [];

    /// <summary>The solution: the clockwise quarter turns of each cell.</summary>
    public IReadOnlyList<int> WinArr { get; private set; } = [];

    /// <summary>The pipe that a hint points at, or null on a solved board.</summary>
    public Item? tipItem { get; private set; }

    /// <summary>The piece at which the water stops, or null on a solved board.</summary>
    public Item? DeadEnd { get; private set; }

    public bool IsSolved { get; private set; }

    public void Init(IReadOnlyList<int> solution)
    {
        WinArr = solution;
        Cells = Object.GetAllBelow<ItemCtr>();
        foreach (var cell in Cells) cell.Init(OnCellTurned);
        CheckAll();
    }

    public void CheckAll()
    {
        var flow = new PipeFlow(Cells);
        IsSolved = flow.IsSolved;
        DeadEnd = flow.DeadEnd;
        tipItem = flow.FindHint(WinArr);
        Object.GetOrAdd<CanvasGroup>().IsLocked = IsSolved;
    }

    /// <summary>Turns every cell to the solution.</summary>
    public void Skip()
    {
        foreach (var cell in Cells) cell.TurnTo(WinArr[cell.Index]);
        CheckAll();
    }

    /// <summary>Sends a wave through the cells.</summary>
    public void FinishAnimation()
    {
        foreach (var cell in Cells)
            Tweens.Sequence(cell).Wait(cell.Index * WaveDelaySeconds)
                .Append(cell.Transform.ScaleTo(WaveScale, SwellSeconds))
                .Append(cell.Transform.ScaleTo(1, ShrinkSeconds));
    }

    void OnCellTurned()
    {
        CheckAll();
        Turned?.Invoke();
    }
}
