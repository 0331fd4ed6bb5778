/*
 * Fills one row of the power station's list with an area's name, type, electricity use and share
 * of all electricity in use.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One consumer in the power station's list.</summary>
public sealed class PowerConsumptionIterm : Component
{
    public Image areaSpr = null!, shareFill = null!;
    public Label nameText = null!, areaType = null!, consumeText = null!, shareText = null!;

    public void Init(AreaEmployeeAttribute area, string typeName)
    {
        Object.Name = area.areaName;
        areaSpr.ShowSprite(area.areaIcon);
        nameText.Text = area.areaNameText;
        areaType.Text = typeName;
        consumeText.Text = Format.Number(area.ElectricityUse);
        // The lower bound of 1 avoids a division by zero. A use of 30 out of 120 fills 0.25.
        shareFill.FillAmount = (float)area.ElectricityUse / Math.Max(1, Map.OxygenNum);
        shareText.Text = Format.Percent(Math.Round(shareFill.FillAmount, 2));
    }
}
