using Quarnel.Engine;

namespace Quarnel;

/// <summary>The row of suspects. A swipe brings the next or the previous one to the center.</summary>
public sealed class SpyLineup : Component, IDrag
{
    /// <summary>In canvas units.</summary>
    const float MinSwipeDistance = 100;

    /// <summary>Stage units per canvas unit while the row follows the pointer; it follows for at most one slot.</summary>
    const float DragRatio = 0.004f, MaxDragOffset = 1.1f;

    const int FirstCenteredSlot = 1;
    const float MoveSeconds = 0.2f, BlendSeconds = 0.1f;
    const float SideScale = 0.8f, CaughtScale = 1.15f, DimAlpha = 0.3f;

    /// <summary>Its children are the slots, from left to right.</summary>
    public Transform SpyGroup = null!;

    /// <summary>One dot per slot.</summary>
    public RectTransform dots = null!;

    readonly List<SceneObject> figures = [];
    Tween? moving;

    public IReadOnlyList<Spy> Spies { get; private set; } = [];

    public int currentSpyIndex { get; private set; }

    public Spy Centered => Spies[currentSpyIndex];

    /// <summary>Set while a verdict is shown.</summary>
    public bool IsLocked { get; set; }

    bool CanMove => !IsLocked && moving is not { IsDone: false };

    float RestX => -SpyGroup.Child(currentSpyIndex).LocalPosition.X;

    /// <summary>Lines up new suspects, the wanted one among them.</summary>
    public void Show(Spy wanted)
    {
        foreach (var figure in figures) figure.Destroy();
        figures.Clear();
        Spies = Spy.DrawLineup(wanted, SpyGroup.ChildCount, World.Random);
        figures.AddRange(Spies.Select((spy, slot) => spy.CreateFigure(SpyGroup.Child(slot))));
        IsLocked = false;
        Center(FirstCenteredSlot);
        moving!.Complete();
    }

    public void HandcuffCentered()
    {
        var figure = figures[currentSpyIndex];
        figure.Transform.Children[^1].Object.SetActive(true);
        foreach (var animator in figure.GetAllBelow<Animator>()) animator.CrossFade("beizhua", BlendSeconds);
        SpyGroup.Child(currentSpyIndex).ScaleTo(CaughtScale, MoveSeconds).Ease(Eases.OutBack);
    }

    public void OnDrag(Pointer pointer)
    {
        if (!CanMove) return;
        var offset = Math.Clamp((pointer.Position.X - pointer.Start.X) * DragRatio, -MaxDragOffset, MaxDragOffset);
        SpyGroup.LocalPosition = SpyGroup.LocalPosition with { X = RestX + offset };
    }

    public void OnEndDrag(Pointer pointer)
    {
        var distance = pointer.Position.X - pointer.Start.X;
        if (CanMove) SelectSpyUI(MathF.Abs(distance) >= MinSwipeDistance ? -MathF.Sign(distance) : 0);
    }

    void SelectSpyUI(int step)
    {
        var slot = Math.Clamp(currentSpyIndex + step, 0, Spies.Count - 1);
        if (slot != currentSpyIndex) Cues.Play("uiSelect");
        Center(slot);
    }

    void Center(int slot)
    {
        currentSpyIndex = slot;
        moving = SpyGroup.MoveLocalX(RestX, MoveSeconds).Ease(Eases.OutQuad);
        for (var i = 0; i < SpyGroup.ChildCount; i++)
        {
            SpyGroup.Child(i).ScaleTo(i == slot ? 1 : SideScale, MoveSeconds);
            dots.Child(i).Object.Get<Image>()!.FadeTo(i == slot ? 1 : DimAlpha, MoveSeconds);
        }
    }
}
