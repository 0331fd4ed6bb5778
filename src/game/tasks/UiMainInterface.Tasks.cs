using Quarnel.Engine;

namespace Quarnel;

// The task tip of the HUD.
public sealed partial class UiMainInterface
{
    /// <summary>The go or claim button of the task tip.</summary>
    public RectTransform? TaskTipButton => null; // NotBuiltYet
}
