using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The staff side of the area page: one card for each employee and free place, the extra place that an ad opens, and the panel of
/// the selected employee. Hiring and replacing continue in the talent market.
/// </summary>
public sealed class NewEmployeePageManagement : Component
{
    const float BobDistance = 6;
    const int CardsPerRow = 4;

    public RectTransform facts = null!, contentRt = null!, expandingIncomeRt = null!;
    public ScrollView scrollViewRt = null!;
    public Button adGetButton = null!, informationBarButton = null!;
    public EmployeeReplacementInterface roleInterface = null!;

    GoodsProperty page = null!;
    TalentMarketPage? talentMarketPage;

    /// <summary>The place of the selected employee, or -1.</summary>
    int selectedPlace = -1;

    AreaEmployeeAttribute curAreaData => page.curAreaData;

    /// <summary>Reports a watched ad and sends the request that it pays for, which is repeated after a reconnect.</summary>
    public static void SendAfterAd(params string[] request)
    {
        Requests.Post(ResendSendSave.StaffAdReport);
        SocketManager.instance.Resend.Send(request);
    }

    public void EmployeePageInit(GoodsProperty page)
    {
        this.page = page;
        adGetButton.Clicked = AdGetOnClick;
        informationBarButton.Clicked = InformationBarOnClick;
        roleInterface.informationBarBtn.Clicked = InformationBarHide;
        roleInterface.replaceButton.Clicked = ReplaceOnClick;

        // The open panel leaves room for only one row of cards.
        SetPanelShown(curAreaData.needDayShiftMaxSum <= CardsPerRow);
        Hud.MyPingPong(expandingIncomeRt, -BobDistance);
        AdManager.OnAdDone(page, AdEventId.AddEmployPlace, AdReturn);
    }

    public void Refresh()
    {
        // Unpaid staff can quit while the page is open.
        if (selectedPlace >= curAreaData.Staff.Count) selectedPlace = -1;
        FactCard.ShowAll(facts, new StaffGroup([curAreaData]).Facts);
        var openPlaces = curAreaData.Staff.Count + curAreaData.employeeVacancy;
        contentRt.ShowRows<EmployeeItem, int>(Enumerable.Range(0, openPlaces), EmployeeInit);
        adGetButton.Object.SetActive(openPlaces < curAreaData.needDayShiftMaxSum);
        adGetButton.Transform.SetAsLastSibling();
        if (selectedPlace < 0) roleInterface.OpenInit(curAreaData);
        else roleInterface.RoleInit(PersonAt(selectedPlace));
    }

    protected override void OnDestroy() => talentMarketPage.OrNull()?.Object.Destroy();

    StaffMember PersonAt(int place) => new(curAreaData.Staff[place].roleId);

    void EmployeeInit(EmployeeItem card, int place)
    {
        if (place >= curAreaData.Staff.Count) card.ShowVacancy(curAreaData.staff_icon, () => RequestMarket(replaced: null));
        else card.ShowEmployee(PersonAt(place), isSelected: place == selectedPlace, () => TriggerOnClick(place));
    }

    static void AdGetOnClick() => AdManager.Instance.AdButtonClick(AdEventId.AddEmployPlace);

    void AdReturn() =>
        SendAfterAd(SocketMessage.Net_employ, $"{Operation_Type.increaseEnrollment:D}", $"{curAreaData.id}", "0", "0", "0", "0");

    void InformationBarOnClick() => SetPanelShown(true);

    void InformationBarHide() => SetPanelShown(false);

    void ReplaceOnClick() => RequestMarket(curAreaData.Staff[selectedPlace]);

    /// <summary>Selects an employee.</summary>
    void TriggerOnClick(int place)
    {
        Cues.PlayMenu(isOpen: true);
        selectedPlace = place;
        SetPanelShown(true);
        Refresh();
        scrollViewRt.ScrollTo((RectTransform)contentRt.Child(place), Align.Center);
    }

    void SetPanelShown(bool isShown)
    {
        roleInterface.Object.SetActive(isShown);
        informationBarButton.Object.SetActive(!isShown);
    }

    void RequestMarket(EmployeeAttributes? replaced)
    {
        // Creating the record subscribes it to the reply, so it must exist before the request leaves.
        var offer = Hud.jobMarketInterfacaData;
        page.Send([SocketMessage.Net_JobMarket, $"{curAreaData.id}", TalentMarketPage.ShowOffer],
            onAccepted: () => JobMarketReturn(offer, replaced));
    }

    void JobMarketReturn(JobMarketInterfacaData offer, EmployeeAttributes? replaced)
    {
        var opened = Windows.Open<TalentMarketPage>(market => market.TalentMarketInit(curAreaData, offer, replaced));
        talentMarketPage = opened ?? talentMarketPage;
    }
}
