using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Lets the player choose a portrait.</summary>
public sealed class UISelectHead : Window
{
    public RectTransform content = null!;
    public Button confirmBtn = null!;

    string selectedHead = "";

    public static void Open() => Windows.Open<UISelectHead>();

    public override void Refresh()
    {
        content.ShowRows(Heads.Ids,
            (UISelectHeadGrid cell, string head) => cell.InitGrid(head, head == selectedHead, () => RefreshViewData(head)));
        confirmBtn.Interactable = selectedHead != Player.PlayrHeadId;
    }

    protected override void OnOpen()
    {
        selectedHead = Player.PlayrHeadId;
        confirmBtn.Clicked = ConfirmBtnClick;
    }

    void ConfirmBtnClick() => Send([SocketMessage.Net_changePlayerHead, selectedHead], onAccepted: Close);

    void RefreshViewData(string head)
    {
        selectedHead = head;
        Refresh();
    }
}
