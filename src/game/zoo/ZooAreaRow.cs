/*
 * Fills one row of the Animal_Paradise_Statistical window, which decides what area is best and
 * what the button does.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A zoo area's income, and how far its facilities are upgraded.</summary>
public sealed class ZooAreaRow : Component
{
    public Image icon = null!, fill = null!;
    public Label nameText = null!, incomeText = null!, progressText = null!;
    public SceneObject bestMark = null!, fullMark = null!;
    public Button goButton = null!;

    public void Show(AreaEmployeeAttribute area, bool isBest, Action onGo)
    {
        // A fraction: 0.5 fills half the bar, and from 1 the full mark is shown.
        var progress = area.goodsUpAllProgress;
        icon.ShowSprite(area.areaIcon);
        nameText.Text = area.areaNameText;
        incomeText.Text = Animal_Paradise_Statistical.SetFormatOut(area.TotalIncome);
        fill.FillAmount = progress;
        progressText.Text = Format.Percent(progress);
        fullMark.SetActive(progress >= 1);
        bestMark.SetActive(isBest);
        // This replaces any earlier action, so a row shown again leads to its current area.
        goButton.Clicked = onGo;
    }
}
