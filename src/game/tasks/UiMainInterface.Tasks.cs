using Quarnel.Engine;

namespace Quarnel;

// The task tip of the HUD.
public sealed partial class UiMainInterface
{
    public TaskTips taskTips => taskTipRoot.Get<TaskTips>()!;

    /// <summary>The go or claim button of the task tip.</summary>
    public RectTransform? TaskTipButton => taskTips.tTask == null ? null : taskTips.ShownButton.Rect;
}
