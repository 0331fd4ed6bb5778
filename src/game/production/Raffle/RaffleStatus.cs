using Quarnel.Rules;

namespace Quarnel;

/// <summary>The operations of the request that serves energy, wheel and rocket.</summary>
public enum RaffleRequest { State = 1, Draw, CollectOffline, Raise, StartRocket, StopRocket, Recharge, CatchBall, Leave }

/// <summary>The client's copy of the server's energy and wheel state. It lives as long as the production window.</summary>
public sealed class RaffleStatus
{
    readonly int areaId;

    /// <summary>The state from before the running draw, or null.</summary>
    RaffleState? held;

    public RaffleStatus(Production_New window)
    {
        areaId = window.curAreaId;
        ServerMessages.Instance.Listen<RaffleState>(window, (state, _) => RaffleJinDu_Info(state));
        ServerMessages.Instance.Listen<Energy>(window, (energy, _) => UpdateEnergy(energy));
        ServerMessages.Instance.Listen<OfflineEnergy>(window, (offline, _) => OfflineUI(offline));
    }

    /// <summary>Raised when the server has sent the whole state, with its timers.</summary>
    public event Action<RaffleState>? StateReceived;

    /// <summary>Raised when <see cref="Shown"/> has changed.</summary>
    public event Action? Changed;

    /// <summary>The flag that asks the server for the tutorial's free recharge.</summary>
    public static int TutorialFlag => Player.IsForceTutorial ? 1 : 0;

    public RaffleState Latest { get; private set; } = new(0, 0, 0, 0, 0, Multiplier: 1, 0, 0, 0, 0, 0, 0, 0, 0);

    /// <summary>The state that the views draw. During a draw it stays behind, so that it does not give the prize away.</summary>
    public RaffleState Shown => held ?? Latest;

    /// <summary>Whether a draw has been requested and its prize not yet handed out.</summary>
    public bool IsDrawing => held != null;

    public bool CanDraw =>
        Shown is { FreeDraws: > 0 } or { RaisedDraws: > 0 } || Shown.Capacity > 0 && Shown.Energy >= Shown.EnergyPerDraw;

    /// <summary>At most 1, although won energy can exceed the capacity.</summary>
    public float EnergyFraction => Math.Min(1, (float)Shown.Energy / Math.Max(1, Shown.Capacity));

    public string EnergyText => $"{Shown.Energy}/{Shown.Capacity}";

    /// <summary>The multiplier of the next draw.</summary>
    public int Factor => Shown.Multiplier * (Shown.DoubledDraws > 0 ? 2 : 1);

    /// <summary>What a segment gives in the next draw.</summary>
    public long AmountOf(RaffleSegment segment) => GlobalDataManater.Economy.RafflePrizeAmount(segment, Factor, Map.NetIncome);

    public string[] Fields(RaffleRequest request, int flag = 0) =>
        [SocketMessage.Net_C_Raffle_Production, $"{(int)request}", $"{areaId}", $"{flag}"];

    public void Send(RaffleRequest request, int flag = 0) => Requests.Post(Fields(request, flag));

    public void RequestState() => Send(RaffleRequest.State, TutorialFlag);

    public void BeginDraw() => held ??= Latest;

    /// <summary>Shows the energy that the running draw has cost.</summary>
    public void ShowDrawPaid()
    {
        if (held is not { FreeDraws: 0, RaisedDraws: 0 }) return;
        held = held with { Energy = Math.Max(0, held.Energy - held.EnergyPerDraw) };
        Changed?.Invoke();
    }

    public void EndDraw()
    {
        held = null;
        Changed?.Invoke();
    }

    void RaffleJinDu_Info(RaffleState state)
    {
        Latest = state;
        StateReceived?.Invoke(state);
        if (!IsDrawing) Changed?.Invoke();
    }

    static void OfflineUI(OfflineEnergy offline)
    {
        LogUtil_qbt.LogInfo($"Energy balls earned offline: {offline.Balls}");
        Bus.Fire(Msg.ProductLingGanQiu);
    }

    void UpdateEnergy(Energy energy)
    {
        Latest = Latest with { Capacity = energy.Capacity, Energy = energy.Held, EnergyPerDraw = energy.PerDraw };
        if (!IsDrawing) Changed?.Invoke();
    }
}
