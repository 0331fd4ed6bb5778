using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Shows the gold credited to the account and to the reserve, in place of the facilities management page. No button opens this
/// window.
/// </summary>
public sealed class AcquireReserveGold : Window
{
    const float LightSeconds = 0.6f, LightFadeSeconds = 0.3f, SlideSeconds = 0.5f;
    const float SwellScale = 1.1f, SwellSeconds = 0.15f, ShrinkSeconds = 0.2f;

    public RectTransform supersetTf = null!, goldIco = null!, reserveGoldTf = null!, lingtImg = null!;
    public Label accountGoldTx = null!, reservGoldTx = null!;

    /// <summary>Shown when the intro has ended and a tap closes the panel.</summary>
    public SceneObject closeHint = null!;

    /// <summary>The page that is hidden while the panel is open.</summary>
    Window? buildPageTf;

    public static void Open(string accountGold, string reserveGold)
    {
        var pages = ServiceUpManage.instance?.Pages;
        var page = pages?.State == ServiceType.facilitiesManagement ? pages.OpenWindows.LastOrDefault() : null;
        Windows.Open<AcquireReserveGold>(panel =>
        {
            panel.accountGoldTx.Text = "+" + accountGold;
            panel.reservGoldTx.Text = "+" + reserveGold;
            panel.buildPageTf = page;
        });
    }

    protected override void OnOpen()
    {
        buildPageTf?.Object.SetActive(false);
        EnterLight();
    }

    protected override void OnDismiss()
    {
        if (closeHint.ActiveSelf) Close();
    }

    protected override void AnimateOut() => Tweens.Sequence(this)
        .Append(supersetTf.ScaleTo(SwellScale, SwellSeconds))
        .Append(supersetTf.ScaleTo(0, ShrinkSeconds))
        .OnComplete(Object.Destroy);

    protected override void OnClosed() => buildPageTf?.Object.SetActive(true);

    void EnterLight()
    {
        lingtImg.LocalScale = Vector3.Zero;
        Tweens.Sequence(this)
            .Append(lingtImg.ScaleTo(1, LightSeconds))
            .Call(ShowGold)
            .Append(lingtImg.ScaleTo(0, LightFadeSeconds))
            .OnComplete(MoveReserveGold);
    }

    void ShowGold()
    {
        goldIco.Object.SetActive(true);
        Cues.PlayClip("get_gold_sound");
    }

    void MoveReserveGold()
    {
        reserveGoldTf.AnchoredPosition += Vector2.UnitX * World.Service<Canvases>().Size.X;
        reserveGoldTf.Object.SetActive(true);
        reserveGoldTf.MoveLocalX(0, SlideSeconds).Ease(Eases.OutBack).OnComplete(AnimationEnd);
    }

    void AnimationEnd() => closeHint.SetActive(true);
}
