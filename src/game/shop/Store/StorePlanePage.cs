using Quarnel.Engine;

namespace Quarnel;

/// <summary>A plain page with six copies of a tile. No button opens this window.</summary>
public sealed class StorePlanePage : Window
{
    public const int MaxSum = 6;

    public RectTransform goodsParent = null!;

    public void SetDataInit(Template template)
    {
        for (var i = 0; i < MaxSum; i++) template.Create(goodsParent).Name = $"taskMessageItem{i}";
    }
}
