namespace Quarnel;

public sealed partial class ServiceUpManage
{
    /// <inheritdoc cref="UIGetItem.PendingAwards"/>
    public List<Award> showAwardList => UIGetItem.PendingAwards;

    public UIGetItem? uiMailGetItem => Windows.Find<UIGetItem>();

    /// <summary>Opens the reward popup with the awards in <see cref="showAwardList"/>.</summary>
    public UIGetItem? GetSuccessOpen() => UIGetItem.Open();
}
