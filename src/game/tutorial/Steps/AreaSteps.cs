/*
 * Runs the tutorial steps that light, explain or point at parts of an area's page, its build page
 * and the talent market. The Step attribute ties each handler to a step type, and a handler that
 * needs a parameter reads it from Step.Number. Most are routines that wait first, then look up a
 * Spot and hand it to Point, Explain or Light. CloseUpgradePanel and LightAndLeave call
 * Engine.NextTutorial themselves.
 */
using System.Collections;
using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Steps on an area's page, its build page and the talent market.</summary>
public sealed class AreaSteps : StepGroup
{
    /// <summary>
    /// These paths are matched as plain text, so renaming an object in the hierarchy breaks a step
    /// without a compile error.
    /// </summary>
    const string AreaPage = "FunctionInterface/GoodsProperty(Clone)/PageLayout/";
    const string TopPanel = AreaPage + "MasterData/TopPanel";
    const string BuildPage = "FunctionInterface/BuildingAreaPage(Clone)/DataItem/BuildArea/";
    const float StaffDelaySeconds = 0.8f;

    [Step(NewTutorialType.ShowUpgradeInfo)]
    IEnumerator ShowUpgradeInfo() => LightAndLeave(TopPanel);

    [Step(NewTutorialType.ShowUpgradeBtn)]
    void ShowUpgradeBtn() => Point(Spot.At(TopPanel + "/UpButton"), Msg.TutorialClickUpgradeBtn, within: Spot.At(TopPanel));

    /// <summary>
    /// Needs no tap: the code calls the page's handler and then advances the chain.
    /// </summary>
    [Step(NewTutorialType.CloseUpgradePanel)]
    IEnumerator CloseUpgradePanel()
    {
        yield return OpenSeconds;
        Hud.NextAreaOnClick();
        Engine.NextTutorial();
    }

    [Step(NewTutorialType.ShowEmployPlace)]
    IEnumerator ShowEmployPlace()
    {
        yield return StaffDelaySeconds;
        Point(Spot.Item<EmployeeItem>(Step.Number, "notHiring"));
    }

    [Step(NewTutorialType.ShowEmployBtn)]
    IEnumerator ShowEmployBtn()
    {
        yield return OpenSeconds;
        // Card and button are looked up with the same number, so the button lies in the card that
        // bounds it.
        var card = Spot.Item<TalentMarketItem>(Step.Number);
        Point(Spot.Item<TalentMarketItem>(Step.Number, "hireButton"), Msg.EmploySuccess, within: card);
    }

    [Step(NewTutorialType.ShowBuildBtn)]
    IEnumerator ShowBuildBtn()
    {
        yield return OpenSeconds;
        // Picks the awaited message: with 0 rooms it is TutorialNext, with 1 or more
        // TutorialOpenUI.
        var isFirstRoom = Map.GetRoomNum() == 0;
        Point(Spot.At(BuildPage + "BuildButton"), isFirstRoom ? Msg.TutorialNext : Msg.TutorialOpenUI, alpha: Clear);
    }

    [Step(NewTutorialType.ShowRegionItem)]
    IEnumerator ShowRegionItem()
    {
        yield return OpenSeconds;
        Point(Spot.Item<GoodsAttribute>(Step.Number), Msg.TutorialSelectItem);
    }

    [Step(NewTutorialType.ShowAllEmployPlace)]
    IEnumerator ShowAllEmployPlace()
    {
        yield return StaffDelaySeconds;
        Explain(Spot.At(AreaPage + "StaffSide"));
    }

    [Step(NewTutorialType.ShowBuildRegionInfo)]
    IEnumerator ShowBuildRegionInfo() => LightAndLeave(BuildPage + "Introduction");

    [Step(NewTutorialType.ShowBuildMaterialInfo)]
    IEnumerator ShowBuildMaterialInfo()
    {
        yield return OpenSeconds;
        var materials = Spot.At(BuildPage + "Image");
        var costs = Spot.Of(Hud.buildingAreaPage?.buildingDemandParent);
        // The costs are explained either way; the material panel joins them only while it is
        // shown.
        Explain(materials.IsShown() ? costs.With(materials) : costs);
    }

    /// <summary>
    /// Turns a production area's page to its queue. With parameter 1 the finger shows a drag, which the player can do.
    /// </summary>
    [Step(NewTutorialType.ShowProductionQueue)]
    IEnumerator ShowProductionQueue()
    {
        yield return Wait.Until(() => !Camera.m_movingToTarget);
        // Looked up after the camera has stopped; without a page or its production interface the
        // routine ends here.
        if (Windows.Find<GoodsProperty>() is not { productionInterface: { } queue } page) yield break;
        page.ProductionOnClick();
        var side = Spot.Of(page.productionSide);
        Explain(side);
        // Parameter 1 adds a drag from item 0 to the queue's first box, so that list must not be
        // empty.
        if (Step.Number == 1)
            Engine.pointer.ShowDrag(Spot.Item<Drag>(0), Spot.Of(queue.line.itemsBoxList[0].Rect), within: side);
    }

    /// <summary>The mask stays for the next step.</summary>
    IEnumerator LightAndLeave(string path)
    {
        yield return OpenSeconds;
        Light(Spot.At(path));
        Engine.NextTutorial();
    }
}
