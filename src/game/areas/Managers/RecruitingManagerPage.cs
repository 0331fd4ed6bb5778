/*
 * Runs a stage of managers on which curMoveIndex selects the one that the texts, the buttons, the
 * résumé and the camera present. OnOpen starts each figure and the first résumé; the arrows then
 * move the index, slide the view and call Refresh. Refresh redraws texts and buttons only, so it
 * does not restart the typing of the résumé.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Presents the three general managers on a stage, one at a time, and sells them.</summary>
public sealed class RecruitingManagerPage : AreaWindow
{
    const float SlideSeconds = 0.3f;

    public StageView stageView = null!;
    public ManagerControl[] managerControls = [];
    public ResumeBoard informationBoard = null!;
    public Button leftButton = null!, rightButton = null!, employButton = null!;
    public Image managerIco = null!;
    public Label sloganText = null!, titleText = null!, effectText = null!, costText = null!;
    public SceneObject hasHiredRt = null!;

    /// <summary>From the first manager's position to the center of the view.</summary>
    float viewOffset;

    int curMoveIndex;
    Tween? slide;

    int moveMaxIndex => managerControls.Length - 1;

    ManagerOffer Shown => OfferAt(curMoveIndex);

    public override void Refresh()
    {
        GetManagerProperty(Shown);
        HaveBought(Shown.IsHired);
        SetMoveIcoActive();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.LiftCounters();
        Hud.uiMainInterface.BottomUiActive(false);
        foreach (var (index, control) in managerControls.Index()) control.Show(OfferAt(index));
        // Keeps the opening framing for every manager: with the first at X 2 and the view at 5,
        // the offset is 3, so a manager at X 6 is viewed from 9.
        viewOffset = stageView.Stage.ViewCenter.X - managerControls[0].Transform.LocalPosition.X;
        leftButton.Clicked = () => OnClickMove(-1);
        rightButton.Clicked = () => OnClickMove(1);
        employButton.Clicked = EmployOnClick;
        informationBoard.StartPrintText(Shown);
    }

    /// <summary>
    /// Index 0 is the construction manager, so managerControls must stand in the order of the
    /// GeneralManager values.
    /// </summary>
    static ManagerOffer OfferAt(int index) => new(GeneralManager.Construction + index);

    void GetManagerProperty(ManagerOffer manager)
    {
        managerIco.ShowSprite(manager.Icon);
        sloganText.Text = manager.Slogan;
        titleText.Text = manager.Title;
        effectText.Text = manager.Effect;
        costText.Text = AreaColors.Price(manager.Price, isShort: !manager.IsAffordable);
    }

    void HaveBought(bool isHave)
    {
        employButton.Object.SetActive(!isHave);
        hasHiredRt.SetActive(isHave);
    }

    /// <summary>
    /// These arrows are what keeps curMoveIndex in range, since OnClickMove does not check it. With
    /// three managers, the right arrow disappears at index 2.
    /// </summary>
    void SetMoveIcoActive()
    {
        leftButton.Object.SetActive(curMoveIndex > 0);
        rightButton.Object.SetActive(curMoveIndex < moveMaxIndex);
    }

    void OnClickMove(int step)
    {
        // A tap during a slide is dropped, so each slide starts from a view at rest.
        if (slide is { IsDone: false }) return;
        curMoveIndex += step;
        var stage = stageView.Stage;
        var target = managerControls[curMoveIndex].Transform.LocalPosition.X + viewOffset;
        slide = Tweens.Number(this, stage.ViewCenter.X, target, SlideSeconds,
            x => stage.ViewCenter = stage.ViewCenter with { X = x })
            .Ease(Eases.InOutSine);
        informationBoard.StartPrintText(Shown);
        Refresh();
    }

    /// <summary>The résumé has done its work and gives the stage to the new manager.</summary>
    void Cheer(int index)
    {
        // The player may have moved on before the answer came; the résumé then belongs to another
        // manager and stays.
        if (index == curMoveIndex) informationBoard.Object.SetActive(false);
        managerControls[index].SetCurAnimatorPlay();
    }

    void EmployOnClick()
    {
        if (Shown.IsAffordable)
        {
            // Copied now, because curMoveIndex can change before the request is accepted and the
            // cheer belongs to the manager who was hired.
            var index = curMoveIndex;
            Send(Shown.Request, onAccepted: () => Cheer(index));
            return;
        }
        Close();
        Hud.GotoShopToDiamondsItem();
    }
}
