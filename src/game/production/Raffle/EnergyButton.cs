using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The button that collects the energy balls and opens the wheel.</summary>
public sealed class EnergyButton : ProductionPart
{
    const float HintIntervalSeconds = 15, HintPunch = 0.05f, FlashSeconds = 0.8f;
    const float BallRayLength = 1000;

    public RectTransform JinDuQiu = null!;

    /// <summary>Shown while a draw is possible.</summary>
    public SceneObject RaffleJinDu_ChouTip = null!;

    public Label multiplierText = null!, flashText = null!;
    public SceneObject flash = null!;

    HintPulse hint = null!;
    Routine? flashEnd;

    /// <summary>Whether the pointer is not over this button. The game does not use it.</summary>
    public bool IsRaffleJinDuOrTutorial()
    {
        List<Graphic> found = [];
        World.Service<Pointers>().AllAt(World.Service<Input>().Pointer, found);
        return !found.Exists(graphic => graphic.Object == Object || graphic.Transform.IsBelow(Transform));
    }

    /// <summary>Whether the pointer is not over an energy ball or dropped money in the venue. The game does not use it.</summary>
    public bool IspMoneyOrBall() => CameraController.Instance.CurCamera() is not { } camera || !World.Service<Physics>().RayCast(
        camera.ToRay(World.Service<Input>().Pointer), out _, BallRayLength, Layers.Mask("ProductEnergyBall", "ProductDropMoney"));

    /// <summary>Shows a prize whose place on the wheel is hidden.</summary>
    public void Flash(string text)
    {
        flashEnd?.Stop();
        flash.SetActive(false);
        flash.SetActive(true);
        flashText.Text = text;
        flashEnd = Owner.After(FlashSeconds, () => flash.SetActive(false));
    }

    public override void Tick(float seconds) =>
        hint.HintUpdate(seconds, isWanted: Owner.RaffleStatus.EnergyFraction >= 1 && !Owner.RaffleGroup.IsShown);

    protected override void SetUp()
    {
        hint = new HintPulse(Transform, HintIntervalSeconds, HintPunch);
        Get<Button>()!.Clicked = OpenWheel;
        Owner.RaffleStatus.Changed += Show;
        Owner.RaffleStatus.StateReceived += _ => Cues.PlayClip("vq2_zhizao_zhizaorenwuwancheng");
    }

    void Show()
    {
        var status = Owner.RaffleStatus;
        RaffleJinDu_ChouTip.SetActive(status.CanDraw);
        multiplierText.Text = status.Shown.Multiplier > 1 ? $"×{status.Shown.Multiplier}" : "";
    }

    void OpenWheel()
    {
        TutorialManager.Instance.HideFinger();
        AdvanceTutorial();
        Owner.RaffleGroup.Open();
    }
}
