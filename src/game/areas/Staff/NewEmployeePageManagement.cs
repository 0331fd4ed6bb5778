using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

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
        SocketManager.instance.SendMsg(ResendSendSave.StaffAdReport);
        SocketManager.instance.Resend.Send(request);
    }

    public void EmployeePageInit(GoodsProperty page)
    {
        this.page = page;
        adGetButton.Clicked = () => AdManager.Instance.AdButtonClick(AdEventId.AddEmployPlace);
        informationBarButton.Clicked = () => SetPanelShown(true);
        roleInterface.informationBarBtn.Clicked = () => SetPanelShown(false);
        roleInterface.replaceButton.Clicked = () => RequestMarket(curAreaData.Staff[selectedPlace]);

        // The open panel leaves room for only one row of cards.
        SetPanelShown(curAreaData.needDayShiftMaxSum <= CardsPerRow);
        Hud.MyPingPong(expandingIncomeRt, -BobDistance);
        AdManager.OnAdDone(page, AdEventId.AddEmployPlace,
            () => SendAfterAd(SocketMessage.Net_employ, "3", $"{curAreaData.id}", "0", "0", "0", "0"));
    }

    public void Refresh()
    {
        // Unpaid staff can quit while the page is open.
        if (selectedPlace >= curAreaData.Staff.Count) selectedPlace = -1;
        FactCard.ShowAll(facts, new StaffGroup([curAreaData]).Facts);
        contentRt.ShowRows(Enumerable.Range(0, curAreaData.Staff.Count + curAreaData.employeeVacancy), (EmployeeItem card, int place) =>
        {
            if (place < curAreaData.Staff.Count) card.ShowEmployee(PersonAt(place), place == selectedPlace, onTap: () => TriggerOnClick(place));
            else card.ShowVacancy(curAreaData.staff_icon, onTap: () => RequestMarket(replaced: null));
        });
        adGetButton.Object.SetActive(curAreaData.Staff.Count + curAreaData.employeeVacancy < curAreaData.needDayShiftMaxSum);
        adGetButton.Transform.SetAsLastSibling();
        if (selectedPlace < 0) roleInterface.OpenInit(curAreaData);
        else roleInterface.RoleInit(PersonAt(selectedPlace));
    }

    protected override void OnDestroy() => talentMarketPage.OrNull()?.Object.Destroy();

    StaffMember PersonAt(int place) => new(curAreaData.Staff[place].roleId);

    void TriggerOnClick(int place)
    {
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
        var offer = Hud.jobMarketInterfacaData;
        page.Send([SocketMessage.Net_JobMarket, $"{curAreaData.id}", "0"], onAccepted: () =>
            talentMarketPage = Windows.Open<TalentMarketPage>(market => market.TalentMarketInit(curAreaData, offer, replaced)) ?? talentMarketPage);
    }
}
