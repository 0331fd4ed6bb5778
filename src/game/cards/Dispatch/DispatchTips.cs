using Quarnel.Engine;

namespace Quarnel;

/// <summary>A short message over the dispatch page.</summary>
public sealed class DispatchTips : Window
{
    public Label tipsText = null!;

    public static void ShowTipsUI(DispatchPage page, string text) =>
        Windows.Open<DispatchTips>(tips => tips.tipsText.Text = text, "TipsUI", page.Transform);
}
