using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The details of one card box: how many cards it holds, their chances, and its buy button.</summary>
public sealed class BoxParticulars : Window
{
    /// <summary>By the box's "pro_kain_id", which counts from 1.</summary>
    static readonly string[] qualityIcons = ["vq2_kpbx_icon_018_chengka", "vq2_kpbx_icon_018_jinka", "vq2_kpbx_icon_018_zika"];

    public Label nameTex = null!, CardTypeNum_1 = null!, CardTypeNum_2 = null!;
    public Image BoxIcon = null!, cardIco = null!, showcase = null!;
    public CardBoxButton BuyBtn = null!;

    public static void Open(int index) => Windows.Open<BoxParticulars>(page => page.SetViewInfo(index));

    public void SetViewInfo(int index)
    {
        var box = new CardBox(index);
        nameTex.Text = box.Name;
        BoxIcon.ShowSprite(box.Picture);
        showcase.Skin = FindSkin($"cardBoxTile{box.Id}") ?? showcase.Skin;
        if (qualityIcons.ElementAtOrDefault(box.Front.Int("pro_kain_id") - 1) is { } quality) cardIco.ShowSprite(quality);
        CardTypeNum_1.Text = "x" + box.FragmentRange;
        CardTypeNum_2.Text = box.Front.Text("box_probability");
        BuyBtn.Show(box, onBought: () =>
        {
            if (!box.NeedsAd) Close();
        });
    }

    /// <summary>After an ad, the shop's tile requests the box.</summary>
    protected override void OnOpen() => AdManager.OnAdDone(this, AdEventId.normalchest_click, Close);
}
