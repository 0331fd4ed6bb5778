using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The shop's row of card boxes. It fills itself.</summary>
public sealed class CardBoxRow : Component
{
    List<BuyBoxItem>? tiles;

    /// <summary>Receives the position of the box whose details button was tapped.</summary>
    public Action<int>? ShowDetails { get; set; }

    /// <summary>Draws attention to the boxes.</summary>
    public void Wobble()
    {
        foreach (var tile in ShowTiles()) tile.SetStartCampaign();
    }

    protected override void Start()
    {
        if (ServiceUpManage.instance != null) ShowTiles();
    }

    /// <summary>Creates the tiles on the first call, which can come before <see cref="Start"/>.</summary>
    List<BuyBoxItem> ShowTiles() => tiles ??= Transform.ShowRows(
        Tables.Rows("CardBoxFront").Index(),
        (BuyBoxItem tile, (int Index, RowData) box) => tile.Init(box.Index, () => ShowDetails?.Invoke(box.Index)));
}
