using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// A banner of finished products that slides through the screen and then destroys itself. The game never shows it.
/// </summary>
public sealed class GetRawProduct : Component
{
    const float SlideSeconds = 0.3f, StaySeconds = 1, ExitX = -1210;

    public RectTransform bgRt = null!;

    public void FinishedProductItemInit(int[] iItemId, int[] finishedSum) => bgRt.ShowRows(iItemId.Zip(finishedSum),
        (FinishedProductItem item, (int Id, int Count) product) => item.SetFinishedProductItemData(product.Id, product.Count));

    protected override void Start() => Tweens.Sequence(this)
        .Append(bgRt.MoveLocalX(0, SlideSeconds))
        .Wait(StaySeconds)
        .Append(bgRt.MoveLocalX(ExitX, SlideSeconds))
        .OnComplete(Object.Destroy);
}
