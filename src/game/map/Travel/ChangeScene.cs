using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The loading screen between two maps: releases the old map and loads the new one.</summary>
public sealed class ChangeScene : Component, IUpdate
{
    /// <summary>The minimum duration of the bar in seconds, so that the screen does not just flash.</summary>
    const float MinSeconds = 0.8f;

    /// <summary>While the map loads, the bar advances at this rate up to this fraction.</summary>
    const float LoadingRate = 0.15f, MaxProgressWhileLoading = 0.89f;

    public Slider loadingSlider = null!;
    public Label loadingText = null!, titleText = null!;

    SceneLoad? operation;
    float shown;

    public void Update()
    {
        var isReady = operation is { Progress: >= MaxProgressWhileLoading };
        var speed = isReady ? 1 / MinSeconds : LoadingRate;
        shown = Math.Min(shown + speed * World.Time.RealDelta, isReady ? 1 : MaxProgressWhileLoading);
        UpdateProgress(shown);
    }

    /// <summary>Loads the level after a second, without waiting for its facility templates. The game does not use it.</summary>
    public IEnumerator LoadDelay()
    {
        yield return 1;
        LoadSceneAsset("Level" + Player.m_mapId);
    }

    protected override void Start()
    {
        ObjectPoolManager.Instance.Clear();
        PointManager.OnDispose();
        Transform.FindDeep("Image_" + Player.m_mapId)?.Object.SetActive(true);
        titleText.Text = SelectMapData.LoadSelectMapData()
            .FirstOrDefault(map => $"{map.mapId}" == Player.m_mapId)?.titleName ?? "";
        Unload(Player.PrevMapId);
        AssetManager.Instance.FindAsync<Template>("itemperfabs" + Player.m_mapId, _ => LoadItemsFinish());
        NewAIAssetLoad.Init();
        Map.ResetAllRoom();
        AdManager.Instance.ShowInterstitialAd();
    }

    /// <summary>Unloads the assets that only that map uses.</summary>
    static void Unload(string mapId)
    {
        var folder = $"{GameConfigs.AssetRoot}/level{mapId}/";
        AssetManager.Instance.UnloadBundle($"{folder}level{mapId}");
        AssetManager.Instance.UnloadBundle($"{folder}itemperfabs{mapId}");
    }

    void LoadItemsFinish() => LoadSceneAsset("Level" + Player.m_mapId);

    void LoadSceneAsset(string sceneName) => operation ??= World.Scenes.LoadAsync(sceneName, allowActivation: false);

    void UpdateProgress(float value)
    {
        loadingSlider.Value = value;
        loadingText.Text = $"({(int)(value * 100)}%)";
        if (value < 1 || operation is not { AllowActivation: false }) return;
        Object.Add<LevelCover>();
        operation.AllowActivation = true;
    }
}
