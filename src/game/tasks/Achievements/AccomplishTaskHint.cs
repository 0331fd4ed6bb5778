using Quarnel.Engine;

namespace Quarnel;

/// <summary>A note that names one achievement, until the player taps it. No button opens this window.</summary>
public sealed class AccomplishTaskHint() : SlidingHint(shownX: 0, hiddenX: -1232)
{
    public Button gotoButton = null!;
    public Label taskDefinitionText = null!;

    public string curId { get; set; } = "";

    protected override void OnOpen()
    {
        taskDefinitionText.Text = AchievementDisplay.DescriptionOf(curId);
        gotoButton.Clicked = GotoAccomplishPage;
        SlideIn();
    }

    /// <summary>A tap only dismisses the note; the achievements have no page of their own.</summary>
    void GotoAccomplishPage()
    {
        if (isOnClick) Close();
    }
}
