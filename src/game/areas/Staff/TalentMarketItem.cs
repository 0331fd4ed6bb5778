/*
 * Fills one card of the talent market from a talent record: the person's look, name, stars and
 * traits, then the price and the hire button. DataInit does it all in one pass and the card keeps
 * no record of its own, so the price colour and the button are only as fresh as the last call.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One person on offer in the talent market.</summary>
public sealed class TalentMarketItem : Component
{
    /// <summary>The recruit state of a person who is already employed.</summary>
    const int Recruited = 1;

    public Button hireButton = null!;
    public Image roleBgImg = null!, priceBg = null!, priceIco = null!;
    public StaffFigure figure = null!;
    public Label nameTex = null!, proceText = null!;
    public RectTransform starIcoRt = null!;
    public TraitList traits = null!;
    public SceneObject haveGotIcoRt = null!;

    public void DataInit(TalentRecord talent, int curPrice, Action onHire)
    {
        var person = new StaffMember(talent.Role);
        roleBgImg.Skin = FindSkin(person.Backdrop);
        figure.Show(person.Appearance);
        nameTex.Text = person.Name;
        starIcoRt.ShowFirst(person.starLv);
        traits.Show(person);
        hireButton.Clicked = onHire;
        ChangeGrayState(curPrice);
        HaveGotIcoActive(talent.State == Recruited);
    }

    /// <summary>The button stays on while an ad can make up missing cash.</summary>
    void ChangeGrayState(int price)
    {
        // Cash equal to the price is enough: with 500 in cash, a price of 500 is not short and 501
        // is. The skin follows the button while the text follows the shortage, so a short price
        // can still stand on green.
        var isShort = Map.CashNum < price;
        hireButton.Interactable = !isShort || Hud.eventManager.IsMakeUpDifferenceHaveCount();
        priceBg.Skin = FindSkin(hireButton.Interactable ? "priceGreen" : "priceGray");
        priceIco.ShowSprite(CashIcon);
        proceText.Text = AreaColors.Price(price, isShort);
    }

    void HaveGotIcoActive(bool isRecruited)
    {
        haveGotIcoRt.SetActive(isRecruited);
        hireButton.Object.SetActive(!isRecruited);
    }
}
