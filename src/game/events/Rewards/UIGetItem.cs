using Quarnel.Engine;

namespace Quarnel;

/// <summary>The reward popup. It shows the pending awards as they are when it opens; confirming empties that list.</summary>
public sealed class UIGetItem : Window
{
    public Button ConfirmBtn = null!;
    public RectTransform awardContent = null!;

    /// <summary>The awards that windows have collected for the next popup.</summary>
    public static List<Award> PendingAwards => World.Current.Service<Pending>().Awards;

    /// <summary>Opens a popup, also while another is open.</summary>
    public static UIGetItem? Open() => Windows.OpenAnother<UIGetItem>();

    /// <summary>Appends a tile. Also for rewards that are not an <see cref="Award"/>, such as the contents of mails.</summary>
    /// <param name="picture">The name of a sprite.</param>
    public void AddTile(string picture, long count)
    {
        if (Templates.Create<UIGetItemGrid>(null, awardContent) is not { } tile) return;
        tile.Object.Name = $"Award{awardContent.ChildCount}";
        tile.InitAwardListData(picture, count);
    }

    protected override void OnOpen()
    {
        ConfirmBtn.Clicked = Dismiss;
        RefreshShowAwardList();
        Cues.PlayClip("ui_win_resource");
    }

    protected override void OnDismiss()
    {
        PendingAwards.Clear();
        Close();
    }

    [HudRoute(Msg.GetTaskAward)]
    static void ShowPendingAwards()
    {
        if (PendingAwards.Count > 0) Open();
    }

    void RefreshShowAwardList()
    {
        foreach (var award in Award.MergeAward(PendingAwards)) AddTile(award.Picture, award.Count);
    }

    sealed class Pending
    {
        public List<Award> Awards { get; } = [];
    }
}
