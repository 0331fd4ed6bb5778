/*
 * Shows a button on the page of a production area that closes the page and moves to the production
 * view. SetUp decides once, from the page's area and Hud.isProduction_New, whether the object is
 * active. If so, it fills the icon, adds the effect and starts Pulse, which then repeats without
 * an end of its own.
 */
using System.Collections;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Leads from the page of a production area to its production view. It is hidden while that view is open.</summary>
public sealed class ProductionShortcut : Component
{
    const float PulseIntervalSeconds = 2, PulseSeconds = 0.5f, PulseScale = 0.2f;

    public Button button = null!;
    public Image icon = null!;
    public RectTransform effectParent = null!;

    public void SetUp(GoodsProperty page)
    {
        var area = page.curAreaData;
        Object.SetActive(area.IsProduction && !Hud.isProduction_New);
        if (!Object.IsActive) return;

        icon.ShowSprite(area.areaFunctionIco);
        Templates.Create(EffectOf(area.areaName), effectParent);
        button.Clicked = () =>
        {
            page.Close();
            Hud.GotoProductionArea(area.areaName);
        };
        StartRoutine(Pulse());
    }

    static string EffectOf(string areaName) => areaName switch
    {
        "bar" => "EFF_jiuba",
        "local_store" => "EFF_techanshangdian",
        _ => "EFF_canting",
    };

    IEnumerator Pulse()
    {
        while (true)
        {
            // The wait comes before the punch, so the button stays still for the first two
            // seconds.
            yield return PulseIntervalSeconds;
            Hud.PunchScale_(button.Rect, PulseScale, PulseSeconds, vibrato: 1, elascity: 0, count: 2);
        }
    }
}
