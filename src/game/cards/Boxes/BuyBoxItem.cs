using Quarnel.Engine;

namespace Quarnel;

/// <summary>The shop's tile of one card box.</summary>
public sealed class BuyBoxItem : Component, IUpdate
{
    const int WobbleSeconds = 3;

    public Image Icon = null!;
    public Label nameText = null!, GoldText = null!;
    public CardBoxButton BuyBtn = null!;
    public Button ParticularButton = null!;
    public SceneObject redTip = null!;

    CardBox box;
    Tween? curTween;

    public void Init(int index, Action onDetails)
    {
        box = new CardBox(index);
        nameText.Text = box.Name;
        GoldText.Text = "X" + box.FragmentRange;
        Icon.ShowSprite(box.Picture);
        Get<Image>()!.Skin = FindSkin($"cardBoxTile{box.Id}") ?? Get<Image>()!.Skin;
        BuyBtn.Show(box);
        ParticularButton.Clicked = onDetails;

        // This also answers an ad that was started from the box's details page.
        if (box.Payment == BoxPayment.FreeOrAd)
            AdManager.OnAdDone(this, AdEventId.normalchest_click, () => box.ClaimAfterAd(this));
    }

    public void Update() => redTip.SetActive(box is { Payment: BoxPayment.CardProps, CanOpen: true });

    /// <summary>Wobbles the box for a few seconds.</summary>
    public void SetStartCampaign()
    {
        if (curTween is { IsDone: false }) return;
        curTween = Icon.Transform.PunchAngles(new(0, 0, 10), seconds: 1, vibrato: 4).Loops(WobbleSeconds);
    }
}
