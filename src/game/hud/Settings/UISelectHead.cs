/*
 * Keeps a provisional choice in CurPlayerHeadIdx, starting from the player's current portrait.
 * Tapping a cell changes the choice and redraws the grid. Only the confirm button sends it, and
 * the window closes once the request is accepted.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Lets the player choose a portrait.</summary>
public sealed class UISelectHead : Window
{
    public RectTransform content = null!;
    public Button confirmBtn = null!;

    string CurPlayerHeadIdx = "";

    public static void Open() => Windows.Open<UISelectHead>();

    public override void Refresh()
    {
        content.ShowRows(Heads.Ids,
            (UISelectHeadGrid cell, string head) => cell.InitGrid(head, head == CurPlayerHeadIdx, () => RefreshViewData(head)));
        // Disabled while the choice equals the current portrait, so there is a change to send.
        confirmBtn.Interactable = CurPlayerHeadIdx != Player.PlayrHeadId;
    }

    protected override void OnOpen()
    {
        CurPlayerHeadIdx = Player.PlayrHeadId;
        confirmBtn.Clicked = ConfirmBtnClick;
    }

    void ConfirmBtnClick() => Send([SocketMessage.Net_changePlayerHead, CurPlayerHeadIdx], onAccepted: Close);

    void RefreshViewData(string head)
    {
        CurPlayerHeadIdx = head;
        Refresh();
    }
}
