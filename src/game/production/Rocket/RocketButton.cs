/*
 * Drives a RocketEngine from taps, ticks and received states, and draws its charge as a ring. A
 * tap starts or stops the engine, and Tick advances it and redraws. The engine's events send the
 * start and stop requests, switch the running effects and open the refill offer. States received
 * from RaffleStatus come back through Apply, which sets the automatic speed-up and the charge.
 * SetUp has to run before Tick, because it creates the hint.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The button that starts and stops the rocket, with the ring that shows its charge.</summary>
public sealed class RocketButton : ProductionPart
{
    const float TutorialBurnSeconds = 3, RingSteps = 500;
    const float RunningScale = 0.9f, ScaleSeconds = 0.1f, RechargeSeconds = 2;
    const float HintIntervalSeconds = 2, HintPunch = 0.2f;

    /// <summary>The distance of the light dot from the outer edge of the ring.</summary>
    const float DotInset = 12;

    static readonly Color[] green = [Color.Parse("22FA75")], yellow = [Color.Parse("FACB22")], red = [Color.Parse("FF3B30")];

    /// <summary>The ring that shows the charge.</summary>
    public Image rocketsStepUpFill = null!;

    public Label StepUpFillText = null!;

    /// <summary>The light at the end of the ring.</summary>
    public RectTransform guangdian_StepUpUI = null!;

    /// <summary>The effects of running and of recharging.</summary>
    public SceneObject jiaShuBtnEffect = null!, chongnengEffect = null!;

    /// <summary>These take the colour of the charge.</summary>
    public ParticleSystem[] jiaShuParticle = [];

    readonly RepeatingSound boostSound = new("vq2_zhizao_jiasu"), chargingSound = new("vq2_lijihuifu");
    HintPulse hint = null!;
    Tween? recharging;

    public RocketEngine Engine { get; } = new(Tables.Cost(CostRow.RocketRefillSeconds));

    public override void Tick(float seconds)
    {
        hint.HintUpdate(seconds, isWanted: Engine is { Charge: 1, IsOn: false });
        // Stops before advancing, so the frame that finds the wheel open drains no charge. Stop
        // returns at once without a run, so repeating this in later frames sends no further
        // requests.
        if (Owner.RaffleGroup.IsShown && !TutorialManager.IsSpeedUpTutorial) Engine.Stop();
        Engine.Advance(seconds);
        if (Engine.IsEngaged) boostSound.Play();
        ShowCharge();
        Owner.automaticJiaSuUI.Show(Engine.timeAutomaticJiaSu, isCovered: Owner.RaffleGroup.IsShown);
    }

    public override void OnWindowClosing() => Engine.Stop();

    protected override void SetUp()
    {
        hint = new HintPulse(Transform, HintIntervalSeconds, HintPunch);
        Engine.Engaged += OnEngaged;
        Engine.Stopped += OnStopped;
        Engine.RanEmpty += OnRanEmpty;
        Get<Button>()!.Clicked = StepUpBtn_Click;
        Owner.RaffleStatus.StateReceived += Apply;
    }

    void StepUpBtn_Click()
    {
        if (Engine.IsStarted)
        {
            // In the tutorial a second tap is swallowed, so the run goes on.
            if (!TutorialManager.IsTutorial) Engine.Stop();
            return;
        }
        hint.StopHintUpdate();
        // Ends the refill animation first, since its setter would otherwise keep overwriting the
        // charge that the run drains.
        recharging?.Complete();
        Engine.Start(jiaShuAllTime: TutorialManager.IsTutorial ? TutorialBurnSeconds : Tables.Cost(CostRow.RocketBurnSeconds));
        ShowRunning(true);
    }

    void OnEngaged()
    {
        Owner.RaffleStatus.Send(RaffleRequest.StartRocket);
        AdvanceTutorial();
    }

    void OnStopped()
    {
        Owner.RaffleStatus.Send(RaffleRequest.StopRocket);
        ShowRunning(false);
    }

    void OnRanEmpty()
    {
        if (!Player.ShowSpeedUpWindow) return;

        // The offer would show behind an open window. A tap on the empty rocket brings it up again.
        if (!TutorialManager.IsTutorial && !Hud.GetPageStateNull()) return;
        Owner.rocketsStepUpUI.Open();
        AdvanceTutorial();
    }

    void Apply(RaffleState state)
    {
        // Comes first because it may stop a manual run, and the charge below is taken over only
        // when no run is started.
        Engine.SetAutomatic(state.SpeedUpSeconds);
        // With 150 of 600 seconds missing, this is 1 - 150 / 600 = 0.75. The cast avoids integer
        // division, and Max avoids dividing by zero.
        var charge = 1 - (float)state.SecondsToFullRocket / Math.Max(1, Tables.Cost(CostRow.RocketRefillSeconds));
        // A started run drains the charge locally, so a plain state must not overwrite it.
        if (state.Kind == (int)RaffleRequest.State && !Engine.IsStarted) Engine.Charge = charge;
        if (state.Kind != (int)RaffleRequest.Recharge) return;
        Owner.rocketsStepUpUI.Hide();
        ChongNengEffect(charge);
        AdvanceTutorial();
    }

    void ChongNengEffect(float charge)
    {
        recharging?.Complete();
        chongnengEffect.SetActive(true);
        recharging = Tweens.Number(this, Engine.Charge, charge, RechargeSeconds, value => Engine.Charge = value)
            .Ease(Eases.Linear).OnUpdate(_ => chargingSound.Play()).OnComplete(() => chongnengEffect.SetActive(false));
    }

    void ShowRunning(bool isRunning)
    {
        jiaShuBtnEffect.SetActive(isRunning);
        Transform.ScaleTo(isRunning ? RunningScale : 1, ScaleSeconds).Ease(Eases.InQuad);
    }

    void ShowCharge()
    {
        // The refill takes minutes; redrawing it in every frame would show no difference.
        var charge = MathF.Ceiling(Engine.Charge * RingSteps) / RingSteps;
        // The charge is rounded up to steps of 1/500: 0.7501 becomes 376/500 = 0.752. Anything
        // above 0 therefore shows at least 0.002, and the ring is empty only at exactly 0.
        if (charge == rocketsStepUpFill.FillAmount) return;
        rocketsStepUpFill.FillAmount = charge;
        StepUpFillText.Text = ProductionFormat.Percent(charge);
        var (sin, cos) = MathF.SinCos(charge * MathF.Tau);
        // Sine as x and cosine as y start the dot at (0, 1) and move it towards (1, 0) at a
        // quarter charge.
        guangdian_StepUpUI.AnchoredPosition = new Vector2(sin, cos) * (rocketsStepUpFill.Rect.Width / 2 - DotInset);
        guangdian_StepUpUI.Object.SetActive(charge > 0);
        // The limits belong to the lower colour: exactly 0.5 is yellow and exactly 0.25 is red.
        foreach (var particles in jiaShuParticle) particles.Colors = charge > 0.5f ? green : charge > 0.25f ? yellow : red;
    }
}
