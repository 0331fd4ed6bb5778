/*
 * Polls the production areas and gives each one with finished goods a marker. The HUD gets this
 * component when a map has loaded, unless it has one, and its routine then checks twice a second.
 * The dictionary areaWarefTf holds the marker of each marked area, which prevents duplicates and
 * lets MarkerOf find it.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Keeps a bouncing box over each production area of the venue that has finished goods.</summary>
public sealed class GoodsReadyMarkers : Component
{
    const float RefreshSeconds = 0.5f, BounceSeconds = 2;
    const float Height = 4, FirstMapDepthOffset = -4;
    static readonly string[] areas = ["restaurant", "bar", "local_store"];

    readonly Dictionary<string, SceneObject> areaWarefTf = [];

    public SceneObject? MarkerOf(string area) => areaWarefTf.GetValueOrDefault(area);

    protected override void Start() => StartRoutine(FollowQueues());

    [HudRoute(Msg.LoadingMapFinish)]
    static void AddToLevel(ServiceUpManage hud) => hud.Object.GetOrAdd<GoodsReadyMarkers>();

    /// <summary>
    /// A missing region yields null, which is not true, so it counts as having no goods.
    /// </summary>
    static bool HasGoods(string area) =>
        Player.GetRegion(area)?.ProduceDatas.Any(produce => produce.SurplusTime <= 0) == true;

    IEnumerator FollowQueues()
    {
        while (true)
        {
            foreach (var area in areas)
            {
                if (HasGoods(area)) SetAreaWarefTs(area);
                else DelAreaWarefTs(area);
            }
            yield return RefreshSeconds;
        }
    }

    void SetAreaWarefTs(string area)
    {
        // Nothing is stored when the region or the template is missing, so the next poll tries
        // again.
        if (areaWarefTf.ContainsKey(area) || ModelManager.Instance.GetRegionColliderByName(area) is not { } region) return;
        if (Templates.Create("VQ_G_Box", region.Transform) is not { } marker) return;
        var depth = Player.m_mapId == Define.HotelMapID ? FirstMapDepthOffset : 0;
        marker.Name = area;
        marker.Transform.LocalPosition = new(0, Height, depth);
        marker.Transform.PunchPosition(Vector3.UnitY, BounceSeconds, vibrato: 1).Loops(Tween.Forever);
        areaWarefTf[area] = marker;
    }

    void DelAreaWarefTs(string area)
    {
        // Removal from the dictionary lets the next finished goods create a new marker.
        if (areaWarefTf.Remove(area, out var marker)) marker.Destroy();
    }
}
