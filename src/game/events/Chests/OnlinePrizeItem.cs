using Quarnel.Engine;

namespace Quarnel;

/// <summary>The tile of one chest. The chest that is being waited for, or is ready, glows.</summary>
public sealed class OnlinePrizeItem : Component
{
    const float SweepSeconds = 1, SweepPauseSeconds = 1.2f;

    public Label nameText = null!;
    public Image giftBoxIco = null!;
    public Button getButton = null!;
    public SceneObject alreadyReceivedRt = null!, lockedRt = null!;

    /// <summary>The glow, the background of a chest that can be claimed, and the mark of one that is waited for.</summary>
    public SceneObject effectClip = null!, getBgRt = null!, timeBgRt = null!;

    /// <summary>The light that sweeps across a glowing tile, from its place in the template to the opposite side.</summary>
    public RectTransform liuguangIco = null!;

    public void Init(OnlineChest chest, Action onTap)
    {
        var isCurrent = chest == OnlineChest.Current;
        var offersClaim = chest.State == ChestState.Ready || isCurrent && chest.IsGetGiftBoxState;
        nameText.Text = chest.Name;
        giftBoxIco.Sprite = FindSprite(chest.Sprite);
        ChangeGetState(offersClaim, isCurrent);
        alreadyReceivedRt.SetActive(chest.State == ChestState.Received);
        lockedRt.SetActive(!isCurrent && chest.State == ChestState.Waiting);
        Get<Button>()!.Clicked = onTap;
        getButton.Clicked = onTap;
    }

    protected override void Start() => Tweens.Sequence(this)
        .Append(liuguangIco.MoveLocalX(-liuguangIco.LocalPosition.X, SweepSeconds).Ease(Eases.InOutSine))
        .Wait(SweepPauseSeconds)
        .Loops(Tween.Forever)
        .Unscaled();

    /// <summary>Switches between the looks of a chest that can be claimed and of one that cannot.</summary>
    void ChangeGetState(bool isGet, bool isCurrent)
    {
        effectClip.SetActive(isCurrent || isGet);
        getBgRt.SetActive(isGet);
        getButton.Object.SetActive(isGet);
        timeBgRt.SetActive(isCurrent && !isGet);
    }
}
