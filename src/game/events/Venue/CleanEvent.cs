using Quarnel.Rules;

namespace Quarnel;

/// <summary>No room is ready for a guest. Accepting cleans all rooms at once.</summary>
public sealed class CleanEvent(EventColumn column) : PromptedEvent(column)
{
    public override EventKind Kind => EventKind.Clean;

    public override AdEventId Ad => AdEventId.Reward_clear;

    public override EventIcon Icon { get; } = new("CleanArmature", "eventCleanIcon", "eventsClearanceAppear");

    public override EventBenefit Benefit => new("clock", Format.Text("eventCleanBenefit"), "0" + Format.Text("secondText"));

    /// <summary>Shows the cleaners' area while the prompt is open.</summary>
    public override void OnPromptOpened(PromptDialogBox prompt)
    {
        CameraController.Instance.SetTargetPos(ModelManager.Instance.GetRegionCentreByName(AreaName.Cleaners));
        prompt.Closing += CameraController.Instance.ResetPos;
    }

    protected override void Begin() => Bus.Fire(Msg.StartClean);
}
