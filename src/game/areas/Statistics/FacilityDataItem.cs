/*
 * Fills one row of the statistics list with an area's hours, power use, income and upgrade
 * progress. SetDataInit sets each element in both its on and off case, so a row filled again for
 * another area keeps nothing of the former one. The caller passes in the top earner flag, which
 * takes the whole list to decide.
 */
using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>One finished area in the statistics.</summary>
public sealed class FacilityDataItem : Component
{
    public Image ico = null!, greenBackIco = null!, progressBarIco = null!;
    public Label nameText = null!, oxygenVal = null!, greenBackVal = null!, progressBarText = null!, timeValText = null!;
    public SceneObject earningPositionRt = null!, fullIcoRt = null!;
    public Button gotoButton = null!;

    public void SetDataInit(AreaEmployeeAttribute area, bool isTopEarner, Action onGo)
    {
        var progress = area.goodsUpAllProgress;
        var incomeVal = area.NetIncome;
        Object.Name = area.areaName;
        ico.ShowSprite(area.areaIcon);
        nameText.Text = area.areaNameText;
        timeValText.Text = AreaHours.Span(area.openTime);
        oxygenVal.Text = Format.Number(area.ElectricityUse);
        // Only a loss changes icon and colour; an income of exactly 0 is shown as normal.
        greenBackIco.ShowSprite(incomeVal < 0 ? "ledger_warning" : CashIcon);
        greenBackVal.Text = incomeVal < 0 ? AreaColors.Short(PerDay(incomeVal)) : PerDay(incomeVal);
        earningPositionRt.SetActive(isTopEarner);
        progressBarIco.FillAmount = progress;
        progressBarIco.Skin = ProgressSkin(progress);
        // Rounds down, so 0.999 reads 99% and the full icon, which needs 1, never stands beside a
        // lower number.
        progressBarText.Text = $"{(int)(progress * 100)}%";
        fullIcoRt.SetActive(progress >= 1);
        gotoButton.Object.SetActive(!area.IsProduction);
        gotoButton.Clicked = onGo;
    }
}
