using Quarnel.Engine;

namespace Quarnel;

// The venue events, and the earnings that are shown in the venue.
public sealed partial class ServiceUpManage
{
    public EventManager eventManager => uiMainInterface.Widget<EventManager>()!;

    /// <inheritdoc cref="EventManager.MoonCameOutState"/>
    public int MoonCameOutState => eventManager.MoonCameOutState;

    public ServiceBars ServiceBars => Object.GetOrAdd<ServiceBars>();

    /// <inheritdoc cref="ServiceBars.ShowEarnings"/>
    public void EarningsEffectInit(Transform curTf, double val) => ServiceBars.ShowEarnings(curTf, val);
}
