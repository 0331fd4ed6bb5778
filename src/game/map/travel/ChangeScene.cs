using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The screen between two maps: it clears away what belonged to the old one and gets the new one, behind a picture of where the
/// player is going.
/// </summary>
public sealed class ChangeScene : Component, IUpdate
{
    /// <summary>The least time that the bar takes, so that the screen does not just flash up.</summary>
    const float LeastTime = 0.8f;

    /// <summary>While the map is on its way the bar creeps on at this rate, up to this part.</summary>
    const float Creep = 0.15f, MostBefore = 0.89f;

    public Slider loadingSlider = null!;
    public Label loadingText = null!, titleText = null!;

    SceneLoad? operation;
    float shown;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    public void Update()
    {
        var isReady = operation is { Progress: >= MostBefore };
        var speed = isReady ? 1 / LeastTime : Creep;
        shown = Math.Min(shown + speed * World.Time.RealDelta, isReady ? 1 : MostBefore);
        UpdateProgress(shown);
    }

    protected override void Start()
    {
        ObjectPoolManager.Instance.Clear();
        var people = World.ServiceOrNull<IVenuePeople>();
        people?.LeaveMap();
        Transform.FindDeep("Image_" + Player.m_mapId)?.Object.SetActive(true);
        titleText.Text = SelectMapData.ReadAll().FirstOrDefault(map => $"{map.mapId}" == Player.m_mapId)?.titleName ?? "";
        Unload(Player.PrevMapId);
        AssetManager.Instance.FindAsync<Template>("itemperfabs" + Player.m_mapId,
            _ => operation = World.Scenes.LoadAsync("Level" + Player.m_mapId, allowActivation: false));
        people?.Prepare();
        Player.GetCurMapData().ResetAllRoom();
        AdManager.Instance.ShowInterstitialAd();
    }

    /// <summary>Gives back the memory for what only that map had.</summary>
    static void Unload(string mapId)
    {
        var folder = $"{GameConfigs.AssetRoot}/level{mapId}/";
        AssetManager.Instance.UnloadBundle($"{folder}level{mapId}");
        AssetManager.Instance.UnloadBundle($"{folder}itemperfabs{mapId}");
    }

    void UpdateProgress(float value)
    {
        loadingSlider.Value = value;
        loadingText.Text = $"({(int)(value * 100)}%)";
        if (value >= 1) operation?.AllowActivation = true;
    }
}
