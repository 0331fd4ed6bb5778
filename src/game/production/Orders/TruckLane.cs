using System.Globalization;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The progress of one truck. For a moment after the start and after a tap it also shows the distance left.</summary>
public sealed class TruckLane : Component
{
    const float KilometersPerSecond = 0.4f, renderTime = 4;

    public Image truckProgressBarRt = null!;
    public RectTransform truckRt = null!;
    public Label truckDistanceTex = null!;

    double distanceHidesAt;

    public void Show(OrderTransportData shipment)
    {
        var progress = shipment.Progress;
        if (!Object.ActiveSelf) RevealDistance();
        Object.SetActive(true);
        truckProgressBarRt.FillAmount = progress;
        truckRt.AnchoredPosition = new(progress * (((RectTransform)Transform).Width - truckRt.Width), truckRt.AnchoredPosition.Y);
        // On the side that the truck leaves free.
        truckDistanceTex.Align = progress < 0.5f ? Align.Right : Align.Left;
        truckDistanceTex.Object.SetActive(World.Time.RealNow < distanceHidesAt);
        var distance = (shipment.finishTime * KilometersPerSecond).ToString("f1", CultureInfo.InvariantCulture);
        truckDistanceTex.Text = Format.Text("truckDistance", distance);
    }

    public void RevealDistance() => distanceHidesAt = World.Time.RealNow + renderTime;
}
