using System.Globalization;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Creates the progress bars over people, and hands each payment that the server confirms to its bar.</summary>
public sealed class ServiceBars : Component
{
    const int MaxRequestIndex = 99;

    /// <summary>The bars that wait for their payment, oldest first.</summary>
    readonly List<EventProgressBar> eventProgressesList = [];

    int progressIndex = 1;

    public void Show(GuestService service) => TakeBar()?.EventProgressBarInit(this, service);

    /// <summary>Shows an amount over a person at once.</summary>
    public void ShowEarnings(Transform person, double amount) => TakeBar()?.DirectlyEffectEnter(this, person, amount);

    /// <summary>Asks the server to book a completed service. Returns the index that its reply will carry.</summary>
    internal int RequestPayment(EventProgressBar bar, GuestService service)
    {
        var index = progressIndex;
        progressIndex = index % MaxRequestIndex + 1;
        eventProgressesList.Add(bar);
        Requests.Post(service.PaymentRequest(index));
        return index;
    }

    internal void DelListEventProgressBar(EventProgressBar bar) => eventProgressesList.Remove(bar);

    [HudRoute(Msg.ImmediaIncomeSuccess)]
    static void ImmediaIncomeSuccessEffectInit(ServiceUpManage hud, string areaId, float sumVal, int itenIndex)
    {
        var waiting = hud.ServiceBars.eventProgressesList;
        if (waiting.Find(bar => bar.AreaId == areaId && bar.Index == itenIndex) is not { } paid) return;
        waiting.Remove(paid);
        paid.InitEffecta(sumVal);
    }

    [HudRoute(Msg.CreateEventProgressBar)]
    static void EventProgressBarInit(
        ServiceUpManage hud, Transform person, float seconds, RegionEarnType type, string areaId, object[] args)
    {
        const int CommonArguments = 4;
        if (WithDetails(new GuestService(person, seconds, type, areaId), args[CommonArguments..]) is { } service)
            hud.ServiceBars.Show(service);
    }

    /// <summary>Reads the arguments that depend on the kind of bar. Returns null for a kind that has no bar.</summary>
    static GuestService? WithDetails(GuestService service, object[] details) => (service.curSendType, details) switch
    {
        (RegionEarnType.None, _) => service,
        (RegionEarnType.Immediate, [var condition, _, _, var guest, var isComeIn, ..]) =>
            (service with { curCondition = ToInt(condition), curGuestType = (CustomType)ToInt(guest) })
                .Directed(ToInt(isComeIn) != 0),
        (RegionEarnType.Immediate, [var condition, ..]) =>
            (service with { curCondition = ToInt(condition) }).Directed(isComeIn: true),
        (RegionEarnType.Accumulate or RegionEarnType.SecurityCollectOne, [var condition, _, var facility, ..]) =>
            (service with { curCondition = ToInt(condition), curFacilityId = $"{facility}" }).Directed(isComeIn: true),
        (RegionEarnType.SecuritySettleDone, [var count, .. var tables]) =>
            service with { tableId = [.. tables.Take(ToInt(count)).Select(ToInt)] },
        _ => null,
    };

    static int ToInt(object value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    EventProgressBar? TakeBar()
    {
        var bar = EffectPool.Take("eventProgressBar", Get<ServiceUpManage>()!.uiMainInterface.progressBarParent, default);
        bar?.Transform.SetAsFirstSibling();
        return bar?.Get<EventProgressBar>();
    }
}
