using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// Operations on the HUD's own parts.
public sealed partial class ServiceUpManage
{
    // Pages

    /// <inheritdoc cref="Pages.State"/>
    public ServiceType serviceType
    {
        get => Pages.State;
        set => Pages.State = value;
    }

    public bool IsNullPage() => Pages.State == ServiceType.nullPage;

    /// <summary>Whether no page is open and the window layer shows no window.</summary>
    public bool GetPageStateNull() => IsNullPage() && !Pages.HasWindows;

    /// <inheritdoc cref="Pages.StartClose"/>
    public void CloseInterfaceAnimation(float closeTime = Pages.FadeSeconds) => Pages.StartClose(closeTime);

    /// <inheritdoc cref="Pages.ClearLayer"/>
    public void DemoOffUnnecessaryPage() => Pages.ClearLayer();

    /// <inheritdoc cref="Pages.Recover"/>
    public void CanvasRecover() => Pages.Recover();

    /// <summary>Puts the currency counters back under the windows.</summary>
    public void ClosePageCanvasRecover(bool isReset = true)
    {
        if (isReset) uiMainInterface.Groups.LowerCounters();
    }

    /// <summary>
    /// Closes the task page ("taskManagement") or the recruiting page ("recruitingManagerPage") without the fade. The game does
    /// not use it.
    /// </summary>
    public void EscTaskManagement(string sName) =>
        Pages.Leave(sName == "taskManagement" ? ServiceType.taskManagement : ServiceType.recommendPlate);

    /// <summary>Shows or hides the lower groups and the upper items of the HUD.</summary>
    public void SetUiActive(bool isActive, bool isBuildInterface = false)
    {
        uiMainInterface.ConcealBottomUi(isActive, isBuildInterface);
        uiMainInterface.SetUpUI(isActive);
    }

    /// <summary>Shows a short notice, by default "Coming soon". Nothing shows while a page is open.</summary>
    public void FunctionNotOpen(string? str = null)
    {
        if (IsNullPage()) Bus.Fire(Msg.Tips, str ?? GetLanguageContent("StayTunedTex"));
    }

    // What the player can spend. Gains that are still flying to their counter are not included.

    public long CurGreenBackSum => Map.CashNum;

    public int CurDiamondSum => Player.m_diamondNum;

    public int CurGlodSum => Player.m_goldNum;

    /// <summary>Electricity in use.</summary>
    public int CurOxygenVal => Map.OxygenNum;

    /// <summary>Electricity capacity.</summary>
    public int OxygenMaxSum => Map.MaxOxygenNum;

    public int UrbanProsperity => (int)Map.ProsperityNum;

    /// <summary>Free electricity; negative when more is used than supplied.</summary>
    public int GetResidueOxygenValue() => OxygenMaxSum - CurOxygenVal;

    // Progress

    /// <summary>Whether orders and the storehouse are unlocked.</summary>
    public bool isThreeLvUnlock => Player.ModuleActive(ModuleType.TruckOrder);

    /// <summary>The prosperity that each star of the current map needs, first star first. The game does not use it.</summary>
    public IReadOnlyList<int> ProsperityUp => StarLevels.Thresholds(Player.m_mapId);

    /// <summary>Whether the pass is far enough for the task windows to list the main tasks.</summary>
    public bool MainTaskEnterOrTaskTsSorting() => Player.PassportLevel > HudButtons.MaxLevelWithoutMainTaskList;

    public bool IsBuySpecifiedGift(int id) => Player.ShopBuyList?.Contains(id) == true;

    // Sounds, texts and sprites

    public void AudioButtonPlay() => AudioMannager.Instance.ButtonClick();

    /// <summary>
    /// Plays the menu sound for opening or closing. A <see cref="Window"/> does this by itself. The game does not use it.
    /// </summary>
    public void AudioPlay(bool isOpen) => Cues.PlayMenu(isOpen);

    /// <inheritdoc cref="Cues.Play"/>
    public void AudioPlay(string audioName) => Cues.Play(audioName);

    /// <inheritdoc cref="Cues.PlayLoop"/>
    public void PlayLoopAudio(string audioName, bool isLoop, bool isPlay) => Cues.PlayLoop(audioName, isLoop, isPlay);

    public string useLanguage => LocalizationManager.LanguageName;

    public string GetLanguageContent(string uiName) => LocalizationManager.GetUIText(uiName);

    /// <summary>
    /// The name of a map, area or item; with <paramref name="fields"/> "desc_", its description. The game does not use it.
    /// </summary>
    public string GetLanguageMaterialsText(string titleName, string fields = "") =>
        LocalizationManager.GetExcelValue(LocalizationManager.Names, "name", titleName, fields);

    /// <summary>The sprite of that bare name from any picture folder, or null.</summary>
    public Sprite? GetCurSprite(string uiName) => FindSprite(uiName);

    /// <summary>The sprite that belongs to a UI text. Logs an error and returns null if there is none.</summary>
    public Sprite? GetLanguageSprite(string uiName)
    {
        var sprite = GetCurSprite(LocalizationManager.GetExcelValue(LocalizationManager.UITexts, "name", uiName, "ico_"));
        if (sprite == null) LogUtil_qbt.LogError("Error! current Sprite Not Exist in Atlas");
        return sprite;
    }

    // The request that is repeated after a reconnect

    public ResendSendSave GetResendSendSave() => SocketManager.instance.Resend;

    public string GetSendSaceData() => GetResendSendSave().sendType;

    /// <inheritdoc cref="ResendSendSave.SetResendSendSaveData"/>
    public void SetResendSendSaveData(string type, string parameter, string areaId) =>
        GetResendSendSave().SetResendSendSaveData(type, parameter, areaId);

    // The view

    /// <param name="sTime">The time of the game day as "HH:mm".</param>
    public void SetGameTime(string sTime) => uiMainInterface.SetAMTime(sTime);

    /// <inheritdoc cref="UiMainInterface.SetAdButtonIcoIsGray"/>
    public void SetAdButtonIsGrey(bool isGray) => uiMainInterface.SetAdButtonIcoIsGray(isGray);

    public void SalesPromotionBtnShow() => uiMainInterface.SalesPromotionButton.Object.SetActive(true);

    // Hints

    /// <inheritdoc cref="HudHints.FirstTaskHint"/>
    public void FirstTaskHint() => Hints.FirstTaskHint();

    /// <summary>
    /// Creates the glow for a progress gauge that is full or still filling. The caller moves it into place. The game does not use
    /// it.
    /// </summary>
    public SceneObject? AccomplishProgressEffectInit(bool isFinished) =>
        Templates.Create(isFinished ? "EFF_shuijingqiuman" : "EFF_shuijingqiu", Transform);

    // Navigation

    /// <inheritdoc cref="TaskNavigation.GoTo"/>
    public void PositionAreaGoto(string areaName, int associatId = -1, int isGotoEmployees = 0) =>
        TaskNavigation.GoTo(areaName, associatId, (GotoKind)isGotoEmployees);

    /// <inheritdoc cref="TaskNavigation.GoFromVenue"/>
    public void TaskToRelevantInterface(string areaName, int associatId = -1, int isGotoEmployees = 0) =>
        TaskNavigation.GoFromVenue(areaName, associatId, (GotoKind)isGotoEmployees);

    /// <inheritdoc cref="TaskNavigation.OpenOrList"/>
    public void OpenMatchingArea(string areaName, int associatId) => TaskNavigation.OpenOrList(areaName, associatId);

    /// <inheritdoc cref="TaskNavigation.Highlight"/>
    public void ToDesignatedArea(string areaName) => TaskNavigation.Highlight(areaName);

    /// <inheritdoc cref="TaskNavigation.EndHighlightLater"/>
    public IEnumerator AreaTwinkleStop() => TaskNavigation.EndHighlightLater();

    /// <inheritdoc cref="TaskNavigation.ZoomTo"/>
    public void ChangeCameraPosition(Vector3 position) => TaskNavigation.ZoomTo(position);
}
