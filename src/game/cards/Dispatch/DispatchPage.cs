using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The board on which the player sends staff of the selected map to places on the other maps.</summary>
public sealed class DispatchPage : Window
{
    /// <summary>Higher ids are the zoo and the activity maps.</summary>
    const int MaxOrdinaryMap = 99, MapWithoutDispatch = 3;

    public RectTransform tabs = null!;
    public DispatchPlace[] places = [];
    public DispatchRoutes routes = null!;
    public Label dispatchSumTex = null!;

    /// <summary>Where each map lies on the board. Each is named after its map's id.</summary>
    public RectTransform[] homes = [];

    public static DispatchPage? Instance => Windows.Find<DispatchPage>();

    /// <summary>Whether the map window leads here from the current map.</summary>
    public static bool IsOffered => Player.CurMapNum > 1 && Player.m_mapId != Define.HotelMapID;

    /// <summary>The map whose staff are sent.</summary>
    public string selectScene { get; private set; } = "";

    /// <summary>
    /// Whether the selected tab can recall and collect a trip. A trip from a map without a tab, such as the casino, belongs to
    /// every tab, because it may outlast that map.
    /// </summary>
    public bool Manages(DispatchData trip) => trip.SceneID == selectScene || trip.SceneID.ToInt() > MaxOrdinaryMap;

    /// <summary>Closes the panels and redraws the board.</summary>
    /// <param name="sceneID">The map to select; empty keeps the selection.</param>
    public void InitSelectSceneDispatchPlace(string sceneID = "")
    {
        if (sceneID != "") selectScene = sceneID;
        Windows.Find<DispatchPanel>()?.Close();
        Refresh();
    }

    public override void Refresh()
    {
        var maps = Tables.Rows("Scene").Where(map => map.Int("id") is <= MaxOrdinaryMap and not MapWithoutDispatch);
        tabs.ShowRows(maps.OrderBy(map => map.Int("id")), (DispatchMapTab tab, RowData map) =>
            tab.Show(map, isSelected: map.id == selectScene, () => InitSelectSceneDispatchPlace(map.id)));
        foreach (var place in places) place.Show(this);
        foreach (var home in homes)
        {
            home.Object.SetActive(home.Name == selectScene);
            if (home.Name == selectScene) routes.Show(home, places.Where(place => place.IsOpen || place.HasOwnTeam));
        }
        dispatchSumTex.Text = $"{Player.DispatchDatas.Count}/{places.Count(place => place.IsUnlocked)}";
    }

    /// <summary>Collects a finished dispatch. The page sends the request because the reply closes the panel.</summary>
    public void ReceiveButton(DispatchData dispatch)
    {
        var parts = new DispatchReward(dispatch.RewardID.ToInt()).PartsWith(dispatch.CardList);
        Send(Player.Counted(SocketMessage.Net_ReceiveDispatch, dispatch.PlaceID), onAccepted: () =>
        {
            var popup = UIGetItem.Open();
            foreach (var (icon, count) in parts) popup?.AddTile(icon, count);
        });
    }

    public void RecallButton(DispatchData dispatch) =>
        Send(Player.Counted(SocketMessage.Net_RecallDispatch, dispatch.PlaceID), onAccepted: () => Cues.Play("uiDelete"));

    public void Dispatch(string placeId, DispatchReward option, IReadOnlyList<int> staff) => Send(
        Player.Counted(SocketMessage.Net_DispatchConfirm,
            [selectScene, placeId, $"{option.DispatchRewardID}", $"{staff.Count}", .. staff.Select(id => $"{id}")]),
        onAccepted: () => Cues.Play("uiSend"));

    protected override void OnOpen()
    {
        selectScene = Player.m_mapId;
        On<DispatchStarted>(_ => InitSelectSceneDispatchPlace());
        On<DispatchEnded>(_ => InitSelectSceneDispatchPlace());
        On(Msg.Reconnect, _ => InitSelectSceneDispatchPlace());

        // The map window below has lifted the counters.
        Hud.uiMainInterface.SelectMapSetCanvas(isMapPage: false);
        Closing += () => Hud.uiMainInterface.SelectMapSetCanvas(Hud.selectMapProperty != null);
    }

    [HudDot("SelectMapButton")]
    public static bool HasFinishedTrip() => IsOffered && Player.DispatchDatas.Exists(trip => trip.SecondsLeft <= 0);

    [HudAction("DispatchInterface")]
    static void OpenFromMapWindow() => Windows.Open<DispatchPage>();
}
