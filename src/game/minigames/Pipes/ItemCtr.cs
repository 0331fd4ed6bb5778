using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One cell of the board. A cell with a button turns clockwise when it is tapped.</summary>
public sealed class ItemCtr : Component
{
    const int FullTurn = 4;
    const float QuarterTurnDegrees = -90, TurnSeconds = 0.14f;

    float startAngle;
    Tween? turning;

    /// <summary>The cell's pieces, lowest layer first.</summary>
    public Item[] items { get; private set; } = [];

    /// <summary>Clockwise quarter turns since the board was created, from 0 to 3.</summary>
    public int Turn { get; private set; }

    /// <summary>The position on the board, row by row.</summary>
    public int Index => Transform.SiblingIndex;

    public void Init(Action onTurned)
    {
        items = [.. Object.Components.OfType<Item>()];
        startAngle = Transform.LocalAngles.Z;
        if (Get<Button>() is not { } button) return;
        button.Clicked = () =>
        {
            Rote();
            onTurned();
        };
    }

    public void Rote() => TurnTo((Turn + 1) % FullTurn);

    public void TurnTo(int turn)
    {
        Turn = turn;
        turning?.Stop();
        turning = Transform.RotateTo(AnglesAt(turn), TurnSeconds).Ease(Eases.OutBack);
    }

    public Vector3 AnglesAt(int turn) => new(0, 0, startAngle + turn * QuarterTurnDegrees);
}
