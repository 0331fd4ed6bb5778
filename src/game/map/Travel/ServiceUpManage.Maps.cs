namespace Quarnel;

// The maps that the player can travel to.
public sealed partial class ServiceUpManage
{
    public MapChoice MapChoice => Object.GetOrAdd<MapChoice>();

    /// <inheritdoc cref="MapChoice.Maps"/>
    public SelectMapData[] selectMapDatas => MapChoice.Maps;

    /// <summary>The open window, or null.</summary>
    public SelectMapProperty? selectMapProperty => Windows.Find<SelectMapProperty>();

    /// <inheritdoc cref="MapChoice.EventMap"/>
    public int GetActivitySceneId => MapChoice.EventMap;

    public SelectMapData GetSelectMapData(int place) => selectMapDatas[place];

    /// <summary>Updates and returns <see cref="GetActivitySceneId"/>.</summary>
    public int IsActivitySceneOpen() => MapChoice.FindEventMap();

    /// <summary>Opens the map window unless another page is open.</summary>
    public void UiSelectMapInit()
    {
        if (IsNullPage()) SelectMapProperty.Open(selectMapDatas, IsActivitySceneOpen());
    }

    /// <inheritdoc cref="MapChoice.GoToZoo"/>
    public void OnClickGoToAnimal() => MapChoice.GoToZoo();
}
