/*
 * Works out the state of one place from its own name, the player's trips and the selected map, and
 * draws it. The page calls Show on a refresh and only then reads IsOpen and HasOwnTeam to choose
 * the routes. Between refreshes, Update counts a managed trip down and asks the page for a full
 * redraw when it ends.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A place on the dispatch board. It is named after its map and its row of "CardDispatchPlace": "2_201".</summary>
public sealed class DispatchPlace : Component, IUpdate
{
    /// <summary>
    /// The remainder of a place id is its number within the map: 201 % 100 = 1, so place 201 needs
    /// an init_place_count of at least 1.
    /// </summary>
    const int PlacesPerMap = 100;

    public Image picture = null!, ownPortrait = null!, otherPortrait = null!;
    public Label nameText = null!, countdown = null!, otherMapText = null!;
    public Button canDispatch = null!, curDispatch = null!, dispatchFinish = null!;
    public SceneObject otherDispatch = null!;
    public RectTransform rewardIcons = null!;

    DispatchPage? page;
    DispatchData? running;
    /// <summary>
    /// The seconds last written to the countdown. Update compares with it, so the label is
    /// rewritten only when the value changes.
    /// </summary>
    int shownSeconds;

    /// <summary>Whether staff of the selected map can be sent here.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether the selected map manages the trip to this place.</summary>
    public bool HasOwnTeam { get; private set; }

    /// <summary>Whether this place takes staff, of whichever map.</summary>
    public bool IsUnlocked => Player.GetMapData(MapId).IsUnLock
        && PlaceId.ToInt() % PlacesPerMap <= Tables.Row("SceneNumber", MapId).Int("init_place_count");

    string MapId => Name.Split('_')[0];

    string PlaceId => Name.Split('_')[1];

    public void Show(DispatchPage owner)
    {
        page = owner;
        var dispatch = Player.DispatchDatas.Find(each => each.PlaceID == PlaceId && each.SceneID != "0");
        // Null both when nobody is here and when the selected map does not manage the trip.
        var own = dispatch != null && owner.Manages(dispatch) ? dispatch : null;
        IsOpen = dispatch == null && MapId != owner.selectScene && IsUnlocked;
        HasOwnTeam = own != null;
        // Without a managed trip the comparison with null is false, so this stays null and Update
        // does nothing.
        running = own?.SecondsLeft > 0 ? own : null;

        Object.SetActive(IsOpen || dispatch != null);
        canDispatch.Object.SetActive(IsOpen);
        curDispatch.Object.SetActive(running != null);
        dispatchFinish.Object.SetActive(own != null && running == null);
        // These differ only when another map's trip occupies the place; without a trip both are
        // null.
        otherDispatch.SetActive(dispatch != own);

        var facade = Tables.Row("CardDispatchPlaceFacade", PlaceId);
        picture.ShowSprite(facade.Text("place_image_01"));
        nameText.Text = facade.Localized("place_name_");
        canDispatch.Clicked = () => DispatchDetailsPanel.ShowDispatchDetailsUI(owner, PlaceId);
        if (dispatch != null) ShowDispatch(owner, dispatch);
    }

    public void Update()
    {
        if (running == null || running.SecondsLeft == shownSeconds) return;
        // The redraw calls Show, which finds no time left and clears the running trip, so this
        // happens once per trip.
        if (running.SecondsLeft > 0) ShowCountdown(running);
        else page!.InitSelectSceneDispatchPlace();
    }

    void ShowDispatch(DispatchPage owner, DispatchData dispatch)
    {
        // The first member stands for the whole team, so the list must not be empty.
        ownPortrait.Sprite = otherPortrait.Sprite = FindSprite(new StaffMember(dispatch.CardList[0]).Portrait);
        otherMapText.Text = NameOf(Tables.Row("Scene", dispatch.SceneID).Text("mapData"));
        var reward = new DispatchReward(dispatch.RewardID.ToInt()).PartsWith(dispatch.CardList);
        rewardIcons.ShowIcons(reward.Select(part => part.Icon));
        curDispatch.Clicked = dispatchFinish.Clicked = () => DispatchReceivePanel.ShowDispatchReceiveUI(owner, dispatch);
        ShowCountdown(dispatch);
    }

    void ShowCountdown(DispatchData dispatch)
    {
        shownSeconds = dispatch.SecondsLeft;
        countdown.Text = Format.Clock(shownSeconds);
    }
}
