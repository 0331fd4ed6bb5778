/*
 * Draws one day from the arguments of Show and the day's row in "Sign". It remembers no selection
 * or progress: DailyLogIn passes both in on each refresh, and taps go back through onTap.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One day of the sign-in window.</summary>
public sealed class DailyLogInTile : Component
{
    public Image icon = null!;
    public Label dayText = null!, rewardText = null!;
    public SceneObject face = null!, collectedMark = null!, selectionMarker = null!;
    public SceneObject plainHighlight = null!, grandHighlight = null!;

    /// <param name="day">Counted from 1.</param>
    /// <param name="isInFocus">Whether this is the day to collect, or the one collected today.</param>
    public void Show(int day, bool isCollected, bool isInFocus, bool isSelected, Action onTap)
    {
        dayText.Text = Format.Text("signInDay", day);
        // A row without a usable reward gives null, which leaves the label's present text in
        // place.
        rewardText.Text = RewardText(Tables.Row("Sign", day)) ?? rewardText.Text;
        face.SetGray(isCollected);
        icon.Object.SetGray(isCollected);
        collectedMark.SetActive(isCollected);
        selectionMarker.SetActive(isSelected);
        // A focused tile lights exactly one highlight: the grand one on days 2 and 7, the plain
        // one otherwise.
        plainHighlight.SetActive(isInFocus && !DailyLogIn.GivesCardProps(day));
        grandHighlight.SetActive(isInFocus && DailyLogIn.GivesCardProps(day));
        Get<Button>()!.Clicked = onTap;
    }

    /// <summary>
    /// The first match wins: zuan 20 with gold 500 shows "20". An item is read only if it lists
    /// exactly two ids, the second being the count.
    /// </summary>
    static string? RewardText(RowData? row) =>
        row.Int("zuan") > 0 ? $"{row.Int("zuan")}"
        : row.Int("gold") > 0 ? $"{row.Int("gold")}"
        : row.Ids("item") is [_, var count] ? Format.Text("signInCardProps", count)
        : null;
}
