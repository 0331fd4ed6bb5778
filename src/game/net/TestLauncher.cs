using System.Collections;
using Manager;
using Quarnel.Asset;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Runs the start-up stages: packages, login, character creation and the first level. Each stage ends with a bus message that
/// starts the next.
/// </summary>
public sealed class TestLauncher : Component, IMsgReceiver
{
    public LoginWindow title = null!;

    ClientSettings settings = null!;
    ServedPackages? packages;
    StartAssets? assets;
    bool isRoleOpen;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (msgName == Msg.Login) StartRoutine(Download());
        else if (msgName == Msg.DownloadFinish) StartRoutine(OpenLevel(hasNewTables: args is [true]));
        else if (msgName == Msg.RoleAndStoryFinish) isRoleOpen = false;
        return false;
    }

    protected override void Awake()
    {
        settings = World.Service<ClientSettings>();
        Log.IsOn = settings.Log;
        TutorialManager.EnableTutorial = settings.ShowTutorial;
        Bus.Subscribe(this, Msg.Login, Msg.DownloadFinish, Msg.RoleAndStoryFinish);
    }

    protected override void OnDestroy() => Bus.UnsubscribeAll(this);

    protected override void Start()
    {
        AdManager.Instance.TrackOneTimeEvent("Nftue_00_Gameload", "");
        var socket = SocketManager.instance;
        socket.SetIp(settings.Server);
        socket.CurServerType = settings.SignIn != "" ? SocketManager.ServerType.Google : SocketManager.ServerType.Fixed;
        StartRoutine(Unpack());
    }

    IEnumerator Unpack()
    {
        if (settings.Resources != "")
        {
            packages = new ServedPackages(settings.Resources);
            ReportProgress("startVersionText", 0.02f);
            yield return packages.CheckVersion();
            if (packages.IsOutdated)
            {
                AskForUpdate();
                yield break;
            }
            yield return packages.Unpack(done => ReportProgress("startUnpackText", 0.02f + 0.18f * done));

            // The game's own server uses the downloaded tables too, and needs them before the player logs in.
            if (!settings.HasServer) yield return DownloadPackages(packages);

            // The title screen has used the shipped tables.
            ExcelDataHelper.Instance.Reload();
        }
        else
        {
            // The shipped packages cannot change, so they can load during login.
            assets = new StartAssets();
        }
        ReportProgress("startConnectText", 0.2f);
        Bus.Fire(Msg.UnpackFinish);
    }

    IEnumerator Download()
    {
        TutorialManager.FinishIfNotDue();
        if (!TutorialManager.IsTutorial) AdManager.Instance.ShowInterstitialAd();
        var hasNewTables = false;
        if (packages != null && settings.HasServer)
        {
            yield return DownloadPackages(packages);
            hasNewTables = packages.HasNewTables;
        }
        Bus.Fire(Msg.DownloadFinish, hasNewTables);
    }

    static IEnumerator DownloadPackages(ServedPackages packages) =>
        packages.Download(done => ReportProgress("startDownloadText", 0.25f + 0.35f * done));

    IEnumerator OpenLevel(bool hasNewTables)
    {
        if (hasNewTables) ExcelDataHelper.Instance.Reload();
        // Harmony closes a file handle twice when it patches the first method. The second time, the handle can belong to a
        // package that is being read.
        if (HotManager.HasModule) yield return Wait.Until(() => !AssetManager.Instance.IsLoading);
        HotManager.InitHotModule();
        isRoleOpen = !Player.HasRole;
        if (isRoleOpen) RoleSelect.Open();

        GameConfigs.MapId = Player.m_mapId;
        assets ??= new StartAssets();
        NewAIAssetLoad.Init();
        var level = World.Scenes.LoadAsync("Level" + GameConfigs.MapId, allowActivation: false);
        while (assets.Missing != null || level.Progress < 0.9f)
        {
            ReportProgress(assets.Missing ?? "startLevelText", 0.6f + 0.3f * assets.Progress);
            yield return null;
        }
        ReportProgress("startReadyText", 1);
        yield return Wait.Until(() => !isRoleOpen);
        title.Object.GetAbove<Canvas>()!.Object.Add<LevelCover>();
        level.AllowActivation = true;
    }

    /// <summary>The game version does not match the packages. The player can only update or quit.</summary>
    void AskForUpdate() => MessageBox.Show("gift", "forcedUpdateText", "updateTex", () =>
    {
        World.Host.OpenUrl(settings.StorePage);
        AskForUpdate();
    }, "quitTex", World.Host.Quit);

    static void ReportProgress(string text, float done) => Bus.Fire(Msg.LoadingStep, text, done);
}
