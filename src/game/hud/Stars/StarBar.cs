using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The map's stars in the HUD, over a bar that shows the progress towards the next one.</summary>
public sealed class StarBar : HudWidget
{
    /// <summary>A new star appears when its burst has played this long.</summary>
    const float StarBurstSeconds = 0.5f;

    public StarRow starRt = null!;
    public Image progressImg = null!;

    int[] prosperityUp = [];
    float urbanProsperity;
    /// <summary>The number of stars for which the orders were last requested.</summary>
    int? curLightStarSum;

    public int LitStars { get; private set; }

    public override void SetUp()
    {
        prosperityUp = StarLevels.Thresholds(Player.m_mapId);
        UrbanProsperityUpdate();
    }

    public override void Refresh()
    {
        RequestOrders();
        if (Map.ProsperityNum == urbanProsperity) return;
        var hasRisen = Map.ProsperityNum > urbanProsperity;
        var starsBefore = LitStars;
        UrbanProsperityUpdate();
        if (hasRisen) Celebrate(starsBefore);
    }

    void Celebrate(int starsBefore)
    {
        var bar = progressImg.Rect;
        Hud.UiFlourishEffectAnimInit(bar, new((progressImg.FillAmount - 0.5f) * bar.Width, 0));
        for (var i = starsBefore; i < LitStars; i++) LightStar(starRt[i].Object);
    }

    /// <summary>The number of stars decides which orders the map gets.</summary>
    void RequestOrders()
    {
        if (!Hud.isKeyDown || curLightStarSum == Map.StarNum) return;
        curLightStarSum = Map.StarNum;
        Player.SendCounted(SocketMessage.Net_GetOrderData, Map.MapId);
    }

    void UrbanProsperityUpdate()
    {
        urbanProsperity = Map.ProsperityNum;
        LitStars = prosperityUp.Count(threshold => urbanProsperity >= threshold);
        starRt.Show(LitStars);
        progressImg.FillAmount = StarLevels.Progress(prosperityUp, urbanProsperity);
    }

    void LightStar(SceneObject star)
    {
        star.SetActive(false);
        Cues.Play("getStar");
        Hud.AddStarSumEffect(star.Transform.Parent!);
        After(StarBurstSeconds, () => star.SetActive(true));
    }
}
