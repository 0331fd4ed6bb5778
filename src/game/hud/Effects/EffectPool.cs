using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Takes UI effects from the object pool by template name. A pool is created when its effect is first used.</summary>
public static class EffectPool
{
    /// <summary>Above the windows and the HUD's counters.</summary>
    public const int DefaultLayer = 2;

    /// <summary>An active instance under the parent, at a canvas point. Null if the template does not exist.</summary>
    /// <param name="poolSuffix">Keeps apart the instances of one template that are set up differently.</param>
    public static SceneObject? Take(string template, Transform parent, Vector3 position, string poolSuffix = "")
    {
        if (Templates.Load(template) is not { } source) return null;
        ObjectPoolManager.Instance.Init(source, 1, poolSuffix);
        if (ObjectPoolManager.Instance.GetObject(source.Name + poolSuffix) is not { } effect) return null;
        effect.Transform.SetParent(parent, keepWorld: false);
        effect.Transform.Position = position;
        return effect;
    }

    public static void Recycle(SceneObject effect) => ObjectPoolManager.Instance.Recycle(effect);

    /// <summary>Draws an effect at a canvas order: windows are at 0, the HUD is below them.</summary>
    public static void SetEffectSortingOrder(SceneObject effect, int layer)
    {
        effect.GetOrAdd<Canvas>().Order = layer;
        foreach (var particles in effect.GetAllBelow<ParticleSystem>(includeInactive: true)) particles.SortingOrder = layer;
    }
}
