using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the mall's row of tiles one page at a time. A swipe, the wheel or an arrow turns one page.</summary>
public sealed class MallPager : Component, IDrag, IWheel
{
    /// <summary>Tiles per page.</summary>
    const int pageSum = 4;

    /// <summary>A tile and the gap after it, in canvas units.</summary>
    const float TileStep = 210 + 24;

    const float FlipSeconds = 0.3f, MinSwipeDistance = 40;

    public RectTransform contentRt = null!, dots = null!;
    public Button leftButton = null!, rightButton = null!;

    /// <summary>The arrows and dots.</summary>
    public SceneObject selectPageRt = null!;

    int maxPageSum = 1;
    Tween? curTween;

    public int curIndex { get; private set; }

    /// <summary>Lays out the pages for this many tiles and shows the first.</summary>
    public void PageSetupInit(int tileCount)
    {
        maxPageSum = Math.Max(1, (tileCount + pageSum - 1) / pageSum);
        selectPageRt.SetActive(maxPageSum > 1);
        ShowPage(0);
    }

    public void FlipOverOnClick(int step) => ShowPage(Math.Clamp(curIndex + step, 0, maxPageSum - 1));

    public bool TakesDrag(Pointer pointer)
    {
        var offset = Vector2.Abs(pointer.Position - pointer.Start);
        return maxPageSum > 1 && offset.X > offset.Y;
    }

    public void OnBeginDrag(Pointer pointer) => curTween?.Stop();

    public void OnDrag(Pointer pointer) => contentRt.AnchoredPosition += pointer.Delta * Vector2.UnitX;

    public void OnEndDrag(Pointer pointer)
    {
        var distance = pointer.Start.X - pointer.Position.X;
        FlipOverOnClick(Math.Abs(distance) < MinSwipeDistance ? 0 : Math.Sign(distance));
    }

    public void OnWheel(float notches) => FlipOverOnClick(-Math.Sign(notches));

    protected override void Awake()
    {
        leftButton.Clicked = () => FlipOverOnClick(-1);
        rightButton.Clicked = () => FlipOverOnClick(1);
    }

    void ShowPage(int page)
    {
        curIndex = page;
        curTween?.Stop();
        curTween = contentRt.MoveAnchored(new(-page * pageSum * TileStep, 0), FlipSeconds).Ease(Eases.OutQuad);
        leftButton.Interactable = page > 0;
        rightButton.Interactable = page < maxPageSum - 1;
        dots.ShowRows(Enumerable.Range(0, maxPageSum), (Toggle dot, int each) => dot.Set(each == page), "MallPageDot");
    }
}
