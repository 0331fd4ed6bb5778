using Quarnel.Engine;

namespace Quarnel;

/// <summary>The popup that lists what one mail has given.</summary>
public sealed class UiMailSuccessReceive : Window
{
    public RectTransform contentRt = null!;

    public void SetData(IEnumerable<MailReward> rewards) => UIMailContentAwardGrid.ShowAll(contentRt, rewards);

    protected override void OnOpen() => Cues.Play("xinshoulibaoOpen");
}
