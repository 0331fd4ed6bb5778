using Quarnel.Engine;

namespace Quarnel;

/// <summary>An income or a wage payment.</summary>
/// <param name="AreaId">A row of "SceneArea", or "-1" for a roulette result.</param>
public sealed record BalanceNote(string AreaId, float intradaySum, bool isRevenue)
{
    /// <summary>False for a roulette result.</summary>
    public bool isLocalFacilities => AreaId is not ("-1" or "");
}

/// <summary>Stacks the income and wage notes at the side of the HUD. Notes that do not fit wait for a free slot.</summary>
public sealed class BalanceNotes : Component, IUpdate
{
    /// <summary>A large venue books two dozen notes in a row, and a taller stack would hide it.</summary>
    const int Slots = 4;

    /// <summary>When more notes than this are waiting, the oldest is dropped, so that the stack never lags far behind.</summary>
    const int MaxWaiting = 6 * Slots;

    /// <summary>The notes by slot, from the top. Each is reused after it has faded.</summary>
    readonly List<EverydayFinancialBalance> eventDayAreaBalanceList = [];

    readonly Queue<BalanceNote> waiting = [];

    public void Update()
    {
        if (CameraController.Instance.IsProductionAreaCamera()) waiting.Clear();
        if (waiting.Count > 0 && FindFreeLabel() is { } label)
            label.Init(waiting.Dequeue(), eventDayAreaBalanceList.IndexOf(label));
    }

    [HudRoute(Msg.IncomeOrPaySuccess)]
    static void EveryDayFinancialBalanceInit(ServiceUpManage hud, string areaId, float sumVal, int type = 1)
    {
        // The player has left the roulette without a bet.
        if (sumVal == 0) return;
        var notes = hud.Object.GetOrAdd<BalanceNotes>().waiting;
        notes.Enqueue(new BalanceNote(areaId, sumVal, isRevenue: type == 1));
        if (notes.Count > MaxWaiting) notes.Dequeue();
    }

    EverydayFinancialBalance? FindFreeLabel()
    {
        if (eventDayAreaBalanceList.Find(static label => label.IsFree) is { } free) return free;
        if (eventDayAreaBalanceList.Count == Slots) return null;
        var frame = Get<ServiceUpManage>()!.uiMainInterface.pictureFrameRect;
        var added = Templates.Create<EverydayFinancialBalance>("everydayFinancialBalance", frame);
        if (added != null) eventDayAreaBalanceList.Add(added);
        return added;
    }
}
