using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>One person on offer in the talent market.</summary>
public sealed class TalentMarketItem : Component
{
    /// <summary>The recruit state of a person who is already employed.</summary>
    const int Recruited = 1;

    public Button hireButton = null!;
    public Image roleBgImg = null!, priceIco = null!;
    public StaffFigure figure = null!;
    public Label nameTex = null!, proceText = null!;
    public RectTransform starIcoRt = null!;
    public TraitList traits = null!;
    public SceneObject haveGotIcoRt = null!;

    public void DataInit(TalentRecord talent, int price, Action onHire)
    {
        var person = new StaffMember(talent.Role);
        roleBgImg.Skin = FindSkin(person.Backdrop);
        figure.Show(person.Appearance);
        nameTex.Text = person.Name;
        starIcoRt.ShowFirst(person.starLv);
        traits.Show(person);
        priceIco.Sprite = FindSprite(CashIcon);
        proceText.Text = AreaColors.Price(price, isShort: Map.CashNum < price);
        haveGotIcoRt.SetActive(talent.State == Recruited);
        hireButton.Object.SetActive(talent.State != Recruited);
        hireButton.Interactable = Map.CashNum >= price || Hud.eventManager.IsMakeUpDifferenceHaveCount();
        hireButton.Clicked = onHire;
    }
}
