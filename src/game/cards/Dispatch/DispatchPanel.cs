using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>What the two panels of the dispatch page share: the place, the team, the duration and the reward.</summary>
public abstract class DispatchPanel : Window
{
    public Label titleText = null!, descriptionText = null!, durationText = null!;
    public Image picture = null!;
    public RectTransform rewards = null!;
    public DispatchSlot[] slots = [];

    protected DispatchPage Page => Object.GetAbove<DispatchPage>()!;

    protected void ShowPlace(string placeId, string pictureColumn)
    {
        var facade = Tables.Row("CardDispatchPlaceFacade", placeId);
        titleText.Text = facade.Localized("place_name_");
        descriptionText.Text = facade.Localized("place_decs_");
        picture.ShowSprite(facade.Text(pictureColumn));
    }

    /// <summary>Shows the duration and the reward with the team's effects applied.</summary>
    protected void ShowTerms(DispatchReward option, IReadOnlyList<int> staff)
    {
        durationText.Text = Format.Text("dispatchTimeText", option.SecondsWith(staff) / TimeSpan.SecondsPerMinute);
        rewards.ShowRows(option.PartsWith(staff), (DispatchRewardSlot slot, (string Icon, int Count) part) =>
            slot.Show(part.Icon, part.Count));
    }
}
