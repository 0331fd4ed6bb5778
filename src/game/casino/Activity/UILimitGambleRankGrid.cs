/*
 * Draws one ranking entry, either crowned or plain, and sets each part on every call so that a row
 * can be filled again with another entry.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>An entry of the activity's ranking.</summary>
public sealed class UILimitGambleRankGrid : Component
{
    const int CrownedRanks = 3;
    const string CrownedColor = "FFFFFF", PlainColor = "5FE1FF";

    public Image CrownImg = null!, PlayerHeadImg = null!;
    public Label RankTxt = null!, PlayerNameTxt = null!, CoinTxt = null!, DiamonTxt = null!;
    public SceneObject placePill = null!, prizeRow = null!;
    public Skin? topSkin, plainSkin;

    public void RefreshRankListData(ActivityRankRecord entry, int? prize)
    {
        var rank = entry.Rank.ToInt();
        var isCrowned = rank is >= 1 and <= CrownedRanks;
        Get<Image>()!.Skin = isCrowned ? topSkin : plainSkin;
        placePill.SetActive(!isCrowned);
        CrownImg.Object.SetActive(isCrowned);
        // The crown sprites are chosen by rank, so rank 2 gives a name ending in 02; other ranks
        // must not get here.
        if (isCrowned) CrownImg.ShowSprite($"hddc_icon_01_huangguan0{rank}");
        // A rank that is not above 0 counts as unranked: it shows a dash, and the income gives way
        // to a label.
        RankTxt.Text = Format.Colored(rank > 0 ? entry.Rank : "–", isCrowned ? CrownedColor : PlainColor);
        PlayerHeadImg.ShowSprite(Tables.Row("Head", entry.Head).Text("rank_icon"));
        PlayerNameTxt.Text = entry.Name;
        CoinTxt.Text = rank > 0 ? Format.Number(entry.Income.ToLong()) : Format.Text("NoRankLabel");
        // A null prize gives empty text and a hidden row, while 0 is shown.
        DiamonTxt.Text = $"{prize}";
        prizeRow.SetActive(prize != null);
    }
}
