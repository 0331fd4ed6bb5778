using System.Globalization;
using Manager;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Relays store receipts to the game server. A receipt is resent after every reconnect until the server has answered it, and the
/// store consumes a purchase only after the server has granted it.
/// </summary>
sealed class Purchases
{
    readonly AdManager bridge;

    /// <summary>The unanswered request of each of the two receipt forms, by request code. Its last field is the token.</summary>
    readonly Dictionary<string, string[]> pending = [];

    public Purchases(AdManager bridge)
    {
        this.bridge = bridge;
        Bus.On(bridge, Msg.ServerReturn, args => BuyConfig((string)args[0]));
        ServerMessages.Instance.Listen<Refused>(bridge, (refused, _) => HandleRefusal(refused));
        ServerMessages.Instance.Listen<Balances>(bridge, (_, code) =>
        {
            if (IsReceipt(code)) ServiceUpManage.instance?.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
        });
    }

    public void Begin(string product)
    {
        if (bridge.Settings.DebugBuy)
        {
            HandleCallback(product);
            return;
        }
        var price = FindProduct(product)?.GetValue("google_amount").ToFloat() ?? 0;
        bridge.World.Host.Call(HostCall.BuyButton, product, price.ToString(CultureInfo.InvariantCulture));
    }

    public void HandleCallback(string data)
    {
        switch (data.Split('#'))
        {
            case [var product] when FindProduct(product) is { } row:
                Requests.Post(SocketMessage.Net_testerCommand, "Recharge||" + row.id);
                break;
            case [var product, var token]:
                SendReceipt([SocketMessage.Net_receipt, bridge.Settings.PackageName, product, token]);
                break;
            case [_, _, _, _] fields:
                SendReceipt([SocketMessage.Net_receiptFields, .. fields]);
                break;
        }
    }

    public void Resend()
    {
        foreach (var request in pending.Values) Requests.Post(request);
    }

    static bool IsReceipt(string code) => code is SocketMessage.Net_receipt or SocketMessage.Net_receiptFields;

    static RowData? FindProduct(string product) =>
        ExcelDataHelper.Instance.GetRow("RechargeProduct", "google_product_id", product);

    void SendReceipt(string[] request)
    {
        pending[request[0]] = request;
        Requests.Post(request);
    }

    void BuyConfig(string answeredCode)
    {
        if (!pending.Remove(answeredCode, out var request)) return;
        if (answeredCode == SocketMessage.Net_receipt) bridge.World.Host.Call(HostCall.ConfigPurchase, request[^1]);
        bridge.AskForRatingOnce("LikeBuyDone");
    }

    /// <summary>A closed store may open again; any other refusal is final.</summary>
    void HandleRefusal(Refused refused)
    {
        if (refused.Word != Refusal.ServerOff) pending.Remove(Message.CodeOf(refused.Request));
    }
}
