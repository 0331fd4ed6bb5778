using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Flies goods, pass experience and electricity across the screen. All positions are canvas points.</summary>
public sealed class Flights : Component
{
    const float DisplaySeconds = 1.1f;
    const float GoodsSeconds = 0.5f, ElectricitySeconds = 0.5f, ElectricityBurstSeconds = 0.35f;
    const float ExperienceSeconds = 0.35f, ExperienceBurstSeconds = 0.6f;

    /// <summary>Experience comes with every upgrade, so it stays below the open window; only its burst shows above.</summary>
    const int ExperienceLayer = -1, ExperienceBurstLayer = 1;

    const int EnergyLayer = 0;

    /// <param name="icon">The picture of the goods; a parcel by default.</param>
    public void FlyGoods(Vector3 from, Vector3 to, Picture? icon = null)
    {
        var trail = Fly("EFF_wupinjiangli_tuowei", from, to, GoodsSeconds);
        trail?.GetBelow<Image>()?.Sprite = icon ?? FindSprite("box");
    }

    public void FlyElectricity(Vector3 from, Vector3 to) => Fly("EFF_shouyi_dianli_tuowei", from, to, ElectricitySeconds,
        onArrival: () => Show("EFF_shouyi_dianli_baodian", to, ElectricityBurstSeconds));

    /// <summary>Pass experience from an energy ball.</summary>
    public void FlyEnergy(Vector3 from, Vector3 to, Vector3 burstAt) => Display("EFF_VQ_dengpao_zhanshi", from, EnergyLayer, () =>
        Fly("EFF_nengliangye_tuowei", from, to, ExperienceSeconds, EnergyLayer, () =>
        {
            TrafficPermitExpBaoDianEffInit(burstAt, EnergyLayer);
            Cues.PlayClip("vq2_zhizao_huodejingyan");
        }));

    /// <summary>Pass experience from a reward, starting at the center of the screen.</summary>
    public void FlyExperience(Vector3 to) => Display("EFF_VQ_jingyanzhi_zhanshi", Vector3.Zero, ExperienceLayer, () =>
        Fly("EFF_VQ_jingyanzhi_tuowei", Vector3.Zero, to, ExperienceSeconds, ExperienceLayer,
            () => TrafficPermitExpBaoDianEffInit(to, ExperienceBurstLayer)));

    /// <summary>Shows a pooled effect for a time.</summary>
    public void Show(string template, Vector3 position, float seconds, int layer = EffectPool.DefaultLayer)
    {
        if (Take(template, position, layer) is { } effect) After(seconds, () => EffectPool.Recycle(effect));
    }

    /// <summary>Shows a reward where it was earned, before it flies.</summary>
    public void Display(string template, Vector3 position, int layer, Action then)
    {
        Show(template, position, DisplaySeconds, layer);
        After(DisplaySeconds, then);
    }

    /// <summary>Flies a pooled effect whose root is a <see cref="Flight"/>.</summary>
    public SceneObject? Fly(
        string template, Vector3 from, Vector3 to, float seconds, int layer = EffectPool.DefaultLayer, Action? onArrival = null)
    {
        var trail = Take(template, from, layer);
        trail?.Get<Flight>()!.Fly(from, to, seconds).OnComplete(RewardGoodsMoveEnd);
        return trail;

        void RewardGoodsMoveEnd()
        {
            EffectPool.Recycle(trail);
            onArrival?.Invoke();
        }
    }

    [HudRoute(Msg.GetPassportAwardState)]
    static void ShowExperienceGain(ServiceUpManage hud, int kind)
    {
        if (kind > 0) hud.Flights.FlyExperience(hud.uiMainInterface.experienceLevelIcoBtn.Transform.Position);
    }

    /// <summary>The burst where pass experience arrives.</summary>
    void TrafficPermitExpBaoDianEffInit(Vector3 position, int layer) =>
        Show("EFF_jiahao_baodian_jinse", position, ExperienceBurstSeconds, layer);

    SceneObject? Take(string template, Vector3 position, int layer)
    {
        var effect = EffectPool.Take(template, Transform, position);
        if (effect != null) EffectPool.SetEffectSortingOrder(effect, layer);
        return effect;
    }
}
