using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// One-shot effects and tween shortcuts that windows all over the game use.
public sealed partial class ServiceUpManage
{
    /// <summary>Confetti and streamers over the whole screen.</summary>
    public void EffCaidaiInit() => Flights.Show("EFF_caidai", default, seconds: 5);

    /// <summary>Flies a card from the center of the screen to the card button.</summary>
    public void PlayGetCardParticle() =>
        Flights.Fly(OneShotEffects.CardEffect(2)!, default, uiMainInterface.cardButton.Rect.Center.AsVector3(), seconds: 2);

    /// <summary>The template name of a card effect, for <see cref="OneShotEffects.Play"/>; null for an empty slot.</summary>
    public string? GetCardPre(int index) => OneShotEffects.CardEffect(index);

    /// <summary>The burst of a star that lights up.</summary>
    public void AddStarSumEffect(Transform parentTf) => OneShotEffects.Play("EFF_shengxing", parentTf, seconds: 1);

    /// <summary>The flourish on a figure that has risen. On a hidden figure it would never play, and so never end.</summary>
    public void UiFlourishEffectAnimInit(Transform parentTf, Vector2 initPos)
    {
        if (parentTf.Object.IsActive) OneShotEffects.Play(nameof(UiFlourishAnim), parentTf, new Vector3(initPos, 0));
    }

    /// <param name="propType">0 for diamonds.</param>
    public void ShopPropEffectInit(int propType, Transform parentTf, RectTransform scrollViewRt, bool isMany) =>
        OneShotEffects.PlayShopSparkle(parentTf, scrollViewRt, isDiamonds: propType == 0, isMany);

    public void SetRandomEventEffectInit(int index, Vector3 pos, Transform parentTf) =>
        OneShotEffects.Play(OneShotEffects.EventEffect(index), parentTf, pos);

    /// <summary>Chips that fall in front of a character in the chip room.</summary>
    public void EffChoumaluoruInit(Transform parentTf) =>
        OneShotEffects.Play("EFF_choumaluoru", parentTf, new(0, 0, 2), seconds: 1.5f);

    /// <summary>Creates the glow of the VIP button.</summary>
    public Transform? VipButtonEffectInit(Transform button) => OneShotEffects.Play("EFF_VIP", button)?.Transform;

    /// <summary>Bobs between the current local y and another, endlessly.</summary>
    public Tween MyPingPong(RectTransform curRt, float to) => curRt.MoveLocalY(to, 0.5f).Loops(Tween.Forever, backAndForth: true);

    public void PunchScale(RectTransform curRt, float punch, float duration, int vibrato, float elascity) =>
        PunchScale_(curRt, punch, duration, vibrato, elascity, count: 1);

    public Tween PunchScale_(RectTransform curRt, float punch, float duration, int vibrato, float elascity, int count) =>
        curRt.PunchScale(new(punch), duration, vibrato, elascity).Loops(count);

    /// <param name="punch">Degrees.</param>
    public Tween PunchRotation(RectTransform curRt, float punch, float duration, int vibrato, float elascity, int count) =>
        curRt.PunchAngles(new(0, 0, punch), duration, vibrato, elascity).Loops(count);

    public void AcquireReserveGoldInit(string accountGold, string reservGold) => AcquireReserveGold.Open(accountGold, reservGold);
}
