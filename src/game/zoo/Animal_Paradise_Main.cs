using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The zoo's own HUD. It takes the place of the ordinary counters and dock, and shows and hides with them.</summary>
public sealed class Animal_Paradise_Main : Component, ILateUpdate
{
    const float SiteDelaySeconds = 0.2f;

    public Canvas uiTop = null!;
    public RectTransform uiButtom = null!, loveIco = null!, diamondIco = null!, goldIco = null!, cardButton = null!;
    public Label userLevelText = null!, diamondText = null!, loveValueText = null!, amText = null!;

    (double Love, double Diamonds, int Gold) shown = (double.NaN, 0, 0);

    public static Animal_Paradise_Main? Instance => World.Current.ServiceOrNull<Animal_Paradise_Main>().OrNull();

    /// <summary>Formats love: one decimal below 10, two below 1,000, and none from there.</summary>
    public static string SetFormatOut(double value) =>
        Format.Number(value, value < 10 ? "0.#" : value < 1000 ? "0,0.##" : "0,0");

    public static void OpenCardPage() => Windows.Open<CardPage>(template: Player.AnimalCardShow);

    public void CreateUiInterfaceOnClick(string buttonName)
    {
        if (!Hud.IsNullPage()) return;
        Hud.AudioButtonPlay();
        switch (buttonName)
        {
            case "StatisticsButton": Windows.Open<Animal_Paradise_Statistical>(); break;
            case "mainInterfaceButton": Requests.Send(this, [SocketMessage.Net_changeMap, Player.ReturnMapId]); break;
            case "AnimalMapButton": OpenCardPage(); break;
            case "HandlerButton" or "StoreButton" or "SettingButton": Hud.SelectMapAction(buttonName); break;
            default: LogUtil_qbt.LogError($"按钮不存在：{buttonName}"); break;
        }
    }

    public void UIButtomShow(bool isShown) => Hud.uiMainInterface.SetLowerUiState(isShown);

    /// <summary>Lifts the counters over the windows, or puts them back. The game does not use it.</summary>
    public void UITopShow(bool isLifted) => Hud.uiMainInterface.SelectMapSetCanvas(isLifted);

    /// <param name="sTime">The time of the game day as "HH:mm".</param>
    public void SetAMTime(string sTime) => Hud.SetGameTime(sTime);

    public void AudioUIPlay(string sound) => Cues.PlayClip(sound);

    public void AudioPlay_Menu(bool isOpen) => Cues.PlayMenu(isOpen);

    /// <summary>
    /// Puts a countdown over an area's construction site, once the site has had time to appear. The game does not use it.
    /// </summary>
    public void FindBuildingArea(string areaName) =>
        After(SiteDelaySeconds, () => SuperpositionEarnings.BuildResidueTimeUpdate(areaName));

    public void LateUpdate()
    {
        var view = Hud.uiMainInterface;
        uiTop.Order = view.superstratumCanvas.Order;
        uiButtom.Object.SetActive(view.rightLowerInterface.Object.ActiveSelf);
        amText.Text = view.clock.amText.Text;
        Animal_Paradise_ValueUpdate();
    }

    protected override void Awake()
    {
        World.SetService(this);
        foreach (var button in uiButtom.Object.GetAllBelow<Button>())
            button.Clicked = () => CreateUiInterfaceOnClick(button.Name);
    }

    [HudRoute(Msg.LoadingMapFinish)]
    static void Create(ServiceUpManage hud)
    {
        if (!Player.IsAnimalMap || Templates.Create<Animal_Paradise_Main>(name: null, hud.Transform) is not { } zoo) return;
        zoo.Object.Name = nameof(Animal_Paradise_Main);
        zoo.Transform.SetAsFirstSibling();
        hud.uiMainInterface.counters.SetFlightTargets(zoo.loveIco, zoo.diamondIco, zoo.goldIco);
    }

    void Animal_Paradise_ValueUpdate()
    {
        var values = (Hud.Counters.Cash, Hud.Counters.Diamonds, Hud.CurGlodSum);
        if (values == shown) return;
        shown = values;
        loveValueText.Text = SetFormatOut(Math.Floor(shown.Love));
        diamondText.Text = $"{(long)shown.Diamonds}";
        userLevelText.Text = $"{shown.Gold}";
    }
}
