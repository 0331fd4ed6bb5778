using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Effects that decorate another object. Each lives as long as its parent unless it is given a lifetime.</summary>
public static class OneShotEffects
{
    /// <summary>By slot: two unused, the flight to the card button, a new level, a new star, a new card.</summary>
    static readonly string?[] CardEffectPre = [null, null, "EFF_card_flight", "EFF_card_level", "EFF_card_star", "EFF_card_new"];

    /// <summary>By slot: the sponsor. The other events have no effect. The game does not use it.</summary>
    static readonly string[] randomEventEffectPre = ["EFF_zanzhushang"];

    /// <summary>Instantiates an effect at a local position. Does nothing if the name is null.</summary>
    public static SceneObject? Play(string? template, Transform parent, Vector3 position = default, float? seconds = null)
    {
        if (template == null || Templates.Create(template, parent) is not { } effect) return null;
        if (effect.Transform is RectTransform rect)
        {
            rect.Floating = true;
            rect.AnchoredPosition = new(position.X, position.Y);
        }
        else
        {
            effect.Transform.LocalPosition = position;
        }
        if (seconds is { } lifetime) effect.World.Routines.After(lifetime, effect.Destroy, effect);
        return effect;
    }

    public static string? CardEffect(int slot) => CardEffectPre.ElementAtOrDefault(slot);

    public static string? EventEffect(int slot) => randomEventEffectPre.ElementAtOrDefault(slot);

    /// <summary>Sparkles on a shop item, clipped to its scroll view.</summary>
    public static void PlayShopSparkle(Transform item, RectTransform scrollView, bool isDiamonds, bool isMany)
    {
        var template = (isDiamonds, isMany) switch
        {
            (true, false) => "EFF_zuanshi_xingguang01",
            (true, true) => "EFF_zuanshi_xingguang02",
            (false, false) => "EFF_huangjin_xingguang01",
            (false, true) => "EFF_huangjin_xingguang02",
        };
        Play(template, item)?.Get<EffectClip>()!.SetInit(scrollView, item);
    }
}
