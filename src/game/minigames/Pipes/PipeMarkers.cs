/*
 * Places the overlays of the pipe board; RepairPipesGameWindow decides when. The guide and the
 * hint share the highlight frame and its blink, and Hide clears both. The leak is separate: only
 * ShowLeak changes it, so it must be called again whenever the flow changes.
 */
using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>What is drawn over the board: the leak where the water stops, the hint frame and the guide's finger.</summary>
public sealed class PipeMarkers : Component
{
    const float BlinkAlpha = 0.5f, BlinkSeconds = 1;

    public RectTransform leak = null!, Finger = null!;
    public CanvasGroup HighlightBlock = null!;

    /// <summary>Covers the hinted pipe with a copy in its solved orientation.</summary>
    public SceneObject solved = null!;

    public Image solvedPipe = null!;

    Tween? blinking;

    public void ShowLeak(Item? deadEnd)
    {
        // A null dead end yields no sides, which hides the leak. Otherwise the leak goes to the
        // first side that is open but joined to nothing.
        var sides = Item.Sides.Where(side => deadEnd != null && deadEnd.IsOpen(side) && !deadEnd.GetIsConnted(side)).ToList();
        leak.Object.SetActive(sides.Count > 0);
        if (sides is not [var open, ..]) return;
        leak.Position = deadEnd!.Transform.Position;
        // The number of the side sets the angle: side 1 gives -90 degrees, side 2 gives -180.
        // Reordering PipeSide would turn the leak the wrong way.
        leak.LocalAngles = new Vector3(0, 0, -90 * (int)open);
    }

    public void ShowGuide(Item pipe)
    {
        Highlight(pipe, blinks: Tween.Forever);
        Finger.Object.SetActive(true);
        Finger.Position = pipe.Transform.Position;
        TutorialManager.Instance.ShowFinger(Finger, Finger);
    }

    public void GameTips(Item pipe, int solvedTurn)
    {
        // Stops the running blink before Highlight overwrites the only reference to it.
        Hide();
        Highlight(pipe, blinks: 2);
        solved.SetActive(true);
        solvedPipe.Sprite = pipe.Get<Image>()!.Sprite;
        solvedPipe.Transform.LocalAngles = pipe.Cell.AnglesAt(solvedTurn);
    }

    public void Hide()
    {
        blinking?.Stop();
        Finger.Object.SetActive(false);
        HighlightBlock.Object.SetActive(false);
        solved.SetActive(false);
    }

    void Highlight(Item pipe, int blinks)
    {
        HighlightBlock.Object.SetActive(true);
        HighlightBlock.Transform.Position = pipe.Transform.Position;
        HighlightBlock.Alpha = 1;
        blinking = HighlightBlock.FadeTo(BlinkAlpha, BlinkSeconds).Ease(Eases.Linear).Loops(blinks, backAndForth: true);
    }
}
