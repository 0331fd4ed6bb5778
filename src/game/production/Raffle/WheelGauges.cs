using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The figures around the wheel: the multiplier, the price of the next draw, free draws and the next energy.</summary>
public sealed class WheelGauges : ProductionPart
{
    /// <summary>Where prizes fly to.</summary>
    public RectTransform multiplierBadge = null!, energyBar = null!, freeDraws = null!;

    public Label multiplierText = null!, doubledText = null!, restoreText = null!, restoreTimeText = null!;
    public Label costText = null!, raisedText = null!;
    public SceneObject doubled = null!, freeFace = null!, costFace = null!, raisedFace = null!;

    /// <summary>The lit marks of the free draws. Each is the child of its socket.</summary>
    public SceneObject[] freeLights = [];

    float energyRestoreTime;
    CountdownText countdown;

    /// <summary>Asks for the state when the server should have restored energy.</summary>
    public override void Tick(float seconds)
    {
        if (energyRestoreTime <= 0) return;
        energyRestoreTime -= seconds;
        if (Object.IsActive) countdown.Show(restoreTimeText, energyRestoreTime);
        if (energyRestoreTime <= 0) Owner.RaffleStatus.RequestState();
    }

    protected override void SetUp()
    {
        restoreText.Text = Format.Text("raffleRestore", Tables.Cost(CostRow.RestoredEnergy));
        Owner.RaffleStatus.StateReceived += state => energyRestoreTime = state.SecondsToRestore;
        Owner.RaffleStatus.Changed += Show;
    }

    void Show()
    {
        var state = Owner.RaffleStatus.Shown;
        var refills = state.Energy < state.Capacity;
        restoreText.Object.SetActive(refills);
        restoreTimeText.Object.SetActive(refills);
        multiplierText.Text = $"×{Owner.RaffleStatus.Factor}";
        doubled.SetActive(state.DoubledDraws > 0);
        doubledText.Text = Format.Text("raffleDoubledDraws", state.DoubledDraws);
        freeFace.SetActive(state.FreeDraws > 0);
        raisedFace.SetActive(state is { FreeDraws: 0, RaisedDraws: > 0 });
        costFace.SetActive(state is { FreeDraws: 0, RaisedDraws: 0 });
        raisedText.Text = $"{state.RaisedDraws}/{RaffleOffer.DrawsAt(state.Multiplier)}";
        costText.Text = $"-{state.EnergyPerDraw}";
        ShowFreeDraws(state.FreeDraws);
    }

    /// <summary>Free draws can be won while some are left, so there may be more of them than one prize gives.</summary>
    void ShowFreeDraws(int count)
    {
        var sockets = count == 0 ? 0 : Math.Max(count, Owner.RaffleStatus.AmountOf(RaffleSegment.FreeDraws));
        foreach (var (index, light) in freeLights.Index())
        {
            light.Transform.Parent!.Object.SetActive(index < sockets);
            light.SetActive(index < count);
        }
    }
}
