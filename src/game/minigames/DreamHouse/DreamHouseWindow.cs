using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The dream house: pull the pins in the right order to lead the guest past the enemies to the exit.</summary>
public sealed class DreamHouseWindow : MiniGameWindow
{
    const string FingerSetting = "DreamHouseTips", QuitTipsSetting = "DreamHouse_QuitTips";
    const float EndingSeconds = 3, DiamondFlightSeconds = 0.5f, PuffSeconds = 1;

    public StageView view = null!;
    public Label cashText = null!, diamondText = null!, skipPriceText = null!;
    public RectTransform diamondIcon = null!;
    public Button skipButton = null!, failPanel = null!, quitButton = null!, continueButton = null!;
    public SceneObject winEffect = null!, quitTips = null!;

    /// <summary>By scene: where the finger points in the first game on a device.</summary>
    public RectTransform[] fingerTargets = [];

    /// <summary>Null until the scene has loaded.</summary>
    public DreamHouseLevel? Scene { get; private set; }

    /// <summary>Freezes the roles.</summary>
    public bool isPause { get; private set; }

    /// <summary>The diamonds of the gift, once it is taken.</summary>
    public int m_diamondNum { get; private set; }

    public void Init(int id, int level)
    {
        Game = new(id, level);
        cashText.Text = Format.Signed(Game.WinCash);
        skipPriceText.Text = Format.Number(MiniGameLevel.SkipPrice);
        skipButton.Interactable = Player.m_diamondNum >= MiniGameLevel.SkipPrice;
        LoadLevel(World.Service<SceneRotation>().Next());
    }

    public void SetDiamond()
    {
        m_diamondNum = Game.WinDiamonds;
        ServiceUpManage.instance?.CurrencyFlights.Fly(FlightCurrency.Diamonds, default, diamondIcon.Position);
        After(DiamondFlightSeconds, () => diamondText.Text = Format.Number(m_diamondNum));
    }

    public void ShowWin()
    {
        IsWon = true;
        failPanel.Object.SetActive(false);
        quitTips.SetActive(false);
        winEffect.SetActive(true);
        HideAdBtn();
        After(EndingSeconds, Leave);
    }

    public void ShowFail()
    {
        Cues.PlayClip("game03_shibai");
        failPanel.Object.SetActive(true);
        After(EndingSeconds, Leave);
    }

    public void HideAdBtn() => skipButton.Object.SetActive(false);

    /// <summary>Shows a puff of dust at a world position of the scene.</summary>
    public void ShowPuff(Vector3 position) => OneShotEffects.Play(
        "EFF_dream_puff", view.Transform, new Vector3(view.Rect.FromCanvas(view.ToCanvas(position)), 0), PuffSeconds);

    protected override void OnOpen()
    {
        base.OnOpen();
        skipButton.Clicked = () => Send(Game.SkipRequest);
        failPanel.Clicked = Leave;
        quitButton.Clicked = Leave;
        continueButton.Clicked = () => ShowQuitTips(false);
        On(Msg.SmallGameRepairPipesGameHint, _ => AutoFinish());
    }

    protected override void OnDismiss()
    {
        if (!IsWon && m_diamondNum > 0 && DeviceSettings.MarkFirstTime(QuitTipsSetting)) ShowQuitTips(true);
        else Leave();
    }

    void LoadLevel(int number)
    {
        LoadingHubWindow.Show();
        AssetManager.Instance.LoadAssetAsync<Template>(GameConfigs.GetUIPath($"DreamHouse{number:00}"), template =>
        {
            LoadingHubWindow.Hide();
            if (!IsOpen || template == null) return;
            Scene = template.Create(view.Stage.Transform).Get<DreamHouseLevel>()!;
            Scene.Object.Name = "Level";
            if (DeviceSettings.MarkFirstTime(FingerSetting)) TutorialManager.Instance.ShowFinger(fingerTargets[number - 1]);
        });
    }

    void Leave()
    {
        if (IsWon || !IsPurchasePending) ShowResult(IsWon);
    }

    void ShowQuitTips(bool isShown)
    {
        isPause = isShown;
        quitTips.SetActive(isShown);
    }

    void AutoFinish()
    {
        if (IsWon) return;
        isPause = true;
        Scene?.AutoFinish();
    }

    /// <summary>The scenes take turns for as long as the program runs, whatever level the server grants.</summary>
    sealed class SceneRotation
    {
        const int Scenes = 3;

        int m_prevLevel;

        public int Next() => m_prevLevel = m_prevLevel % Scenes + 1;
    }
}
