using Quarnel.Engine;

namespace Quarnel;

/// <summary>Tabs that scroll a list to its sections, and follow the list when the player scrolls it.</summary>
public sealed class SectionTabs : Component
{
    const float ScrollSeconds = 0.3f;

    /// <summary>A section becomes the current one when its top is within this share of the view, measured from the top.</summary>
    const float ReadingLine = 0.3f;

    public ScrollView scrollView = null!;

    /// <summary>The tab and the section with the same index belong together. Their order on screen is the template's.</summary>
    public Toggle[] tabButtons = [];
    public RectTransform[] sections = [];

    Tween? scrolling;

    /// <summary>Where the tabs last put the list; any other position is the player's doing.</summary>
    float placedY;

    public int Current { get; private set; }

    float Y => scrollView.Content.AnchoredPosition.Y;

    public void ScrollTo(int index)
    {
        Select(index);
        scrolling?.Stop();
        var from = Y;
        placedY = from;

        // The target is measured in every frame, because sections may still fill themselves after the window has opened.
        scrolling = Tweens.Start(this, ScrollSeconds, progress =>
        {
            scrollView.ScrollTo(sections[index], Align.Top);
            placedY = float.Lerp(from, Y, progress);
            scrollView.Content.AnchoredPosition = scrollView.Content.AnchoredPosition with { Y = placedY };
        }).Ease(Eases.OutQuad).Unscaled();
    }

    public void ShowSection(int index, bool isShown)
    {
        sections[index].Object.SetActive(isShown);
        tabButtons[index].Object.SetActive(isShown);
    }

    protected override void Awake()
    {
        foreach (var (index, tab) in tabButtons.Index()) tab.Clicked = () => ScrollTo(index);
        scrollView.Moved = position => FollowList(isAtEnd: position.Y <= 0);
    }

    void Select(int index)
    {
        Current = index;
        tabButtons[index].IsOn = true;
    }

    void FollowList(bool isAtEnd)
    {
        if (Y == placedY) return;
        var view = scrollView.Viewport;
        var line = isAtEnd ? view.Area.Min.Y : view.Area.Max.Y - view.Size.Y * ReadingLine;
        var reached = sections.Where(section => section.Object.ActiveSelf && Top(section) >= line).MinBy(Top);
        if (reached != null) Select(Array.IndexOf(sections, reached));

        float Top(RectTransform section) => view.FromCanvas(section.Center).Y + section.Size.Y / 2;
    }
}
