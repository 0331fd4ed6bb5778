using Quarnel.Engine;

namespace Quarnel;

/// <summary>A pipe, or a head or tail of one color.</summary>
public enum ItemType { pipe, yellowTT, blueTT }

/// <summary>Clockwise, so that a quarter turn adds one.</summary>
public enum PipeSide { Up, Right, Down, Left }

public enum FlowColor { None, Yellow, Blue }

/// <summary>One piece of a board cell: its open sides, and its state in the current flow search.</summary>
public sealed class Item : Component
{
    public static readonly PipeSide[] Sides = Enum.GetValues<PipeSide>();

    /// <summary>A pipe's yellow and blue water overlays.</summary>
    public SceneObject? yellowWater, blueWater;

    readonly bool[] joined = new bool[Sides.Length];

    /// <summary>The initials of the sides that are open before the first turn, such as "UR".</summary>
    public string Openings { get; set; } = "";

    public ItemType _ItemType { get; set; }

    public ItemCtr Cell => Get<ItemCtr>()!;

    public bool IsPipe => _ItemType == ItemType.pipe;

    public FlowColor color
    {
        get => _ItemType switch { ItemType.yellowTT => FlowColor.Yellow, ItemType.blueTT => FlowColor.Blue, _ => field };
        set
        {
            field = value;
            yellowWater?.SetActive(value == FlowColor.Yellow);
            blueWater?.SetActive(value == FlowColor.Blue);
        }
    }

    public static PipeSide Opposite(PipeSide side) => Turned(side, 2);

    public bool IsOpen(PipeSide side) => IsOpenAt(side, Cell.Turn);

    /// <summary>Whether the open sides are those of the given turn. A straight pipe matches two turns.</summary>
    public bool MatchesTurn(int turn) => Sides.All(side => IsOpen(side) == IsOpenAt(side, turn));

    public bool GetIsConnted(PipeSide side) => joined[(int)side];

    public void SetIsConnted(PipeSide side) => joined[(int)side] = true;

    /// <summary>Disconnects and drains the piece before a new search.</summary>
    public void ResetConnted()
    {
        Array.Clear(joined);
        color = FlowColor.None;
    }

    static PipeSide Turned(PipeSide side, int turns) => Sides[((int)side + turns + Sides.Length) % Sides.Length];

    bool IsOpenAt(PipeSide side, int turn) => Openings.Contains("URDL"[(int)Turned(side, -turn)]);
}
