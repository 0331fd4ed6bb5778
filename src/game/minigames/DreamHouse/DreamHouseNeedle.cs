using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A pin: a floor or a door that slides out of the house when it is tapped.</summary>
public sealed class DreamHouseNeedle : DreamHouseBase
{
    public const string Layer = "DreamHouse_needle";
    const float SlideSeconds = 0.2f;

    public enum MoveDir { MoveLeft, MoveRight, MoveUp, MoveDown }

    public MoveDir moveDir { get; set; }

    public MoveDistance moveDistance { get; set; } = MoveDistance.Two;

    public bool needleOpen { get; private set; }

    public bool IsUpright => moveDir is MoveDir.MoveUp or MoveDir.MoveDown;

    Vector3 OpenPosition => Transform.LocalPosition + (int)moveDistance * GridWidth * Direction;

    Vector3 Direction => moveDir switch
    {
        MoveDir.MoveRight => Vector3.UnitX,
        MoveDir.MoveUp => Vector3.UnitY,
        MoveDir.MoveDown => -Vector3.UnitY,
        _ => -Vector3.UnitX,
    };

    public void Click()
    {
        Cues.PlayClip("game03_zhen");
        if (needleOpen) return;
        needleOpen = true;
        Bus.Fire(Msg.DreamHouseUpdateNeedle);
        Transform.MoveLocal(OpenPosition, SlideSeconds);
    }

    /// <summary>Opens the pin at once, without sound or message.</summary>
    public void AutoMove()
    {
        if (needleOpen) return;
        needleOpen = true;
        Transform.LocalPosition = OpenPosition;
    }
}
