using Quarnel.Engine;

namespace Quarnel;

/// <summary>A crystal that fills from below and sparkles once it is full.</summary>
public sealed class PointCrystal : Component
{
    public const string Template = "EFF_xuyuanchi";

    public Image liquid = null!;
    public SceneObject fullEffect = null!;

    /// <summary>From 0 to 1.</summary>
    public void Show(float fill)
    {
        liquid.FillAmount = fill;
        fullEffect.SetActive(fill >= 1);
    }
}
