using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The note that a tap on a counter opens. It explains the resource, and its button leads to where it is raised.
/// </summary>
public sealed class ResourceTag : HudWidget, IUpdate
{
    const float OpenSeconds = 0.3f;

    /// <summary>The distances to the counter and to the edges of the screen.</summary>
    const float Gap = 30, ScreenMargin = 24;

    const int OverWindows = 1;

    public RectTransform resourceArrowsRt = null!;
    public Label resourceDescribeTex = null!;
    public Button resourceTagGoToBtn = null!;

    Resource curResourceTagId;
    Tween? resourceTagTween;
    /// <summary>Whether the go-to has put a mask around the task tip.</summary>
    bool isResourceTagGoTo;

    /// <summary>In the order of <see cref="UiMainInterface.responseEventBtn"/>.</summary>
    enum Resource { Cash, Earnings, Electricity, Diamonds }

    static CameraController Camera => CameraController.Instance;

    bool IsClickResourceTagGoToUi => World.Service<Pointers>().Selected == resourceTagGoToBtn.Object;

    public override void SetUp()
    {
        resourceTagGoToBtn.Clicked = ResourceTagGoToOnClick;
        foreach (var (index, counter) in View.responseEventBtn.Index())
            counter.Clicked += () => ResponseEventOnClick((Resource)index, counter.Rect);
    }

    /// <summary>Any press that is not on the go-to button closes the note.</summary>
    public void Update()
    {
        if (World.Service<Input>().HasNewTouch && !IsClickResourceTagGoToUi)
            Object.SetActive(false);
    }

    /// <summary>Puts the open cash note under a fly-in's effect layer.</summary>
    public void SortBelow(int layer)
    {
        if (Object.ActiveSelf && curResourceTagId == Resource.Cash) Get<Canvas>()!.Order = layer - 1;
    }

    /// <summary>Removes the mask that the earnings note has put around the task tip.</summary>
    public void EndHighlight()
    {
        if (isResourceTagGoTo) TutorialManager.Instance.HideFinger();
        isResourceTagGoTo = false;
    }

    void ResponseEventOnClick(Resource opened, RectTransform counter)
    {
        if (!Hud.isKeyDown || !Hud.IsNullPage() || !Player.ModuleActive(ModuleType.Hotel) || Camera.m_movingToTarget) return;
        Hud.AudioButtonPlay();
        curResourceTagId = opened;
        resourceDescribeTex.Text = Hud.GetLanguageContent($"ResourseTips{(int)opened}");
        var isRate = opened is Resource.Earnings or Resource.Electricity;
        resourceTagGoToBtn.Get<Label>()!.Text = Hud.GetLanguageContent(isRate ? "TipsButton1" : "TipsButton0");
        Get<Canvas>()!.Order = OverWindows;
        Object.SetActive(true);
        PlaceUnder(counter);
        resourceTagTween?.Stop();
        Transform.LocalScale = new Vector3(1, 0, 1);
        resourceTagTween = Transform.ScaleTo(1, OpenSeconds).Unscaled();
    }

    void PlaceUnder(RectTransform counter)
    {
        var maxX = (World.Service<Canvases>().Size.X - ((RectTransform)Transform).Width) / 2 - ScreenMargin;
        var x = Math.Clamp(counter.Center.X, -maxX, maxX);
        Transform.Position = new Vector3(x, counter.Center.Y - counter.Height / 2 - Gap, 0);
        resourceArrowsRt.AnchoredPosition = new Vector2(counter.Center.X - x, 0);
    }

    void ResourceTagGoToOnClick()
    {
        Hud.AudioButtonPlay();
        Object.SetActive(false);
        switch (curResourceTagId)
        {
            case Resource.Cash when Hud.isProduction_New: Hud.ShowDiningRoomUpgrade(); break;
            case Resource.Cash when HudButtons.HasProduction: Hud.ProductionPageInit(); break;
            case Resource.Cash or Resource.Earnings: GoToEarnings(); break;
            case Resource.Electricity: Hud.PositionAreaGoto(AreaName.Power); break;
            case Resource.Diamonds: Hud.GotoShopToDiamondsItem(); break;
        }
    }

    /// <summary>Points at the task tip, or opens the overview when no task is left.</summary>
    void GoToEarnings()
    {
        if (View.taskTipRoot.IsActive && View.TaskTipButton is { } button)
        {
            isResourceTagGoTo = true;
            TutorialManager.Instance.ShowFingerWithMask(View.taskTipRoot.Rect, button.Position);

            // The tip may move or hide under the mask, which would then take every tap for good.
            TutorialManager.Instance.Window.HideOnNextPress();
            return;
        }
        View.Fingers.Hide(HudFinger.Overview);
        if (Hud.isProduction_New) Hud.TaskNavigation.LeaveProduction(Hud.FacilitiesManagementNewInit);
        else Hud.FacilitiesManagementNewInit();
    }
}
