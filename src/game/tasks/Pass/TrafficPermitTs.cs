using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Explains a refusal that a pass level would lift, and leads to that level.</summary>
public sealed class TrafficPermitTs : Window
{
    public Button gotoButton = null!;
    public Label tsText = null!;

    int leveltaskId;

    /// <summary>Shows the text of a refusal: in this popup if its row names a pass function, otherwise as a plain tip.</summary>
    [HudRoute(Msg.WarningTips)]
    public static void Open(string text)
    {
        var tip = Tables.Rows("StringTips", LocalizationManager.LanguageName, text).FirstOrDefault();
        var function = tip.Int("leveltask");
        var code = function + (Player.m_mapId.ToInt() - 1) * PassFunction.CodesPerMap;
        if (function == 0) Bus.Fire(Msg.Tips, text);
        else Windows.Open<TrafficPermitTs>(popup => popup.SetTrafficPermitTsState(text, code));
    }

    public void SetTrafficPermitTsState(string valStr, int taskId)
    {
        tsText.Text = valStr;
        leveltaskId = taskId;
    }

    protected override void OnOpen() => gotoButton.Clicked = GotoOnClick;

    void GotoOnClick()
    {
        CameraController.Instance.ResetPos();
        Hud.CanvasRecover();
        Hud.DemoOffUnnecessaryPage();
        Hud.production_New?.TutorialCloseUI();
        Hud.TrafficPermitInterfaceInit(leveltaskId);
    }
}
