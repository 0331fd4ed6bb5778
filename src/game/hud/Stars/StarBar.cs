using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The map's stars in the HUD, over a bar that shows the prosperity on the way to the next one.</summary>
public sealed class StarBar : HudWidget
{
    public SceneObject[] starRt = [];
    public Image progressImg = null!;

    int[] thresholds = [];
    float shownProsperity;
    int? starsOfOrders;

    public int LitStars { get; private set; }

    public override void SetUp()
    {
        thresholds = StarLevels.Thresholds(Player.m_mapId);
        Show();
    }

    public override void Refresh()
    {
        RequestOrders();
        if (Map.ProsperityNum != shownProsperity) Show();
    }

    /// <summary>The number of stars decides which orders the map gets.</summary>
    void RequestOrders()
    {
        if (!Hud.isKeyDown || starsOfOrders == Map.StarNum) return;
        starsOfOrders = Map.StarNum;
        Player.SendCounted(SocketMessage.Net_GetOrderData, Map.MapId);
    }

    void Show()
    {
        shownProsperity = Map.ProsperityNum;
        LitStars = thresholds.Count(threshold => shownProsperity >= threshold);
        for (var i = 0; i < starRt.Length; i++) starRt[i].SetActive(i < LitStars);
        progressImg.FillAmount = StarLevels.Progress(thresholds, shownProsperity);
    }
}
