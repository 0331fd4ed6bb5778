using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The money that production customers leave. Payments at one desk gather in one label; collecting it asks the server for the
/// income and lets the customers there go.
/// </summary>
public sealed class DeskMoney
{
    /// <summary>The request index of labels. Floor notes use the numbers above it.</summary>
    internal const int LabelIndex = 200;

    /// <summary>The subject of <see cref="AIActionEventType.ReceiveRoleMoney"/> that releases every customer.</summary>
    internal const string EveryDesk = "0";

    /// <summary>The kind of income in the request, as opposed to that of a progress bar.</summary>
    const string LeftMoney = "1";

    const float SameDeskDistance = 1, AutoCollectSeconds = 1.5f;

    /// <summary>
    /// The seaside shop's counters share a label in pairs: the key of each first counter is that of the second.
    /// </summary>
    static readonly Dictionary<string, string> sharedCounters = new()
    {
        ["490284"] = "490286",
        ["490281"] = "490283",
        ["490277"] = "490279",
    };

    readonly List<Label> labels = [];
    Vector3 m_curCollectMoneyPos;
    float sinceAutoCollect;

    sealed record Label(string Key, string RegionName, Vector3 Position, SceneObject View)
    {
        public int Count { get; set; }
    }

    public FloorMoney Floor { get; } = new();

    /// <summary>Whether a request for collected money awaits its reply. The game does not read it.</summary>
    public bool CollectingDropMoney { get; private set; }

    /// <summary>Whether the subject of a collection, a desk's position or key, is where a customer waits.</summary>
    internal static bool IsPaidAt(object? subject, AIAction customer) => subject switch
    {
        EveryDesk => true,
        Vector3 desk => IsAtDesk(desk, customer.Transform),
        string key => customer.CurPoint?.relationID is { } own && SetMergeRelationId(own) == key,
        _ => false,
    };

    /// <summary>A customer pays at its place.</summary>
    public void DropMoneyOnDesk(string regionName, Transform roleTf, string relationId)
    {
        if (!ServiceBar.TakesPayments(regionName))
        {
            Bus.Fire(Msg.AIActionEvent, AIActionEventType.ReceiveRoleMoney, EveryDesk);
            return;
        }
        var key = SetMergeRelationId(relationId);
        var label = labels.Find(label => Commonmethod.IsHotel ? IsAtDesk(label.Position, roleTf) : label.Key == key)
            ?? CreateLabel(regionName, roleTf, Commonmethod.IsHotel ? key + labels.Count : key);
        if (label == null) return;
        SetCount(label, label.Count + 1);
        label.View.Get<ProductionMarker>()!.Pop();
        TutorialStep.Complete(NewTutorialType.StartProductAI);
    }

    /// <summary>The first label with uncollected money.</summary>
    public Transform? GetDropMoney() => labels.Find(label => label.Count > 0)?.View.Transform;

    /// <summary>Points the hint finger at a label, if one is visible.</summary>
    public void ShowDropMoneyFinger() => ProductionMarker.PointAt(GetDropMoney());

    /// <summary>Collects a label.</summary>
    public void ClickUIMoney(Transform moneyTf)
    {
        if (labels.Find(label => label.View.Transform == moneyTf) is not { Count: > 0 and var count } label) return;
        m_curCollectMoneyPos = moneyTf.Position;
        SetCount(label, 0);
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.ReceiveRoleMoney, Commonmethod.IsHotel ? label.Position : label.Key);
        Request(label.RegionName, LabelIndex, count);
    }

    /// <summary>Collects every label.</summary>
    public void CollectAll()
    {
        while (GetDropMoney() is { } label) ClickUIMoney(label);
    }

    /// <summary>During the speed-up, collects the labels one after another, the first at once.</summary>
    public void UpdateDropMoney(float deltaSeconds, bool isSpeedUp)
    {
        sinceAutoCollect = isSpeedUp ? sinceAutoCollect + deltaSeconds : AutoCollectSeconds;
        if (sinceAutoCollect <= AutoCollectSeconds) return;
        sinceAutoCollect = 0;
        if (GetDropMoney() is { } label) ClickUIMoney(label);
    }

    /// <summary>The server has booked an income. If it is for dropped money, the cash flies to the counter.</summary>
    public void CollectDropMoney(int value, int index)
    {
        if (index < LabelIndex) return;
        CollectingDropMoney = false;
        var start = Floor.Remove(index) is { } note ? SceneHelper.Instance.WorldToUIPos(note) : m_curCollectMoneyPos;
        if (ServiceUpManage.instance is { } hud)
        {
            var target = Production_New.Instance is { timeDoubleEarnings: > 0 } window
                ? window.DoubleEarnings.Transform
                : hud.uiMainInterface.cashIco;
            Map.AddFlyingCash(value);
            hud.DiamondOrGreenBackEffectInit(
                (int)FlightCurrency.Cash, start, target.Position, value, effectLayer: -1, isGreenBackUp: true);
        }
        TutorialStep.Complete(NewTutorialType.ShowDropMoney);
    }

    /// <summary>Discards all uncollected money and lets the customers who wait for it go.</summary>
    public void ClearDropMoney()
    {
        CollectingDropMoney = false;
        Floor.Clear();
        foreach (var label in labels) SetCount(label, 0);
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.ReceiveRoleMoney, EveryDesk);
    }

    /// <summary>Asks the server to book payments. An order area books for the area that its "area_skip" names.</summary>
    internal void Request(string regionName, int index, int count)
    {
        if (MapTables.BookingArea(regionName) is not { } area)
        {
            LogUtil_qbt.LogError("could not found region data:" + regionName);
            return;
        }
        CollectingDropMoney = true;
        Requests.Post(SocketMessage.Net_immediateIncome, area.id, $"{index}", $"{count}", LeftMoney);
    }

    /// <summary>The key of the label that collects the payments made at a place.</summary>
    static string SetMergeRelationId(string relationId) => sharedCounters.GetValueOrDefault(relationId, relationId);

    static bool IsAtDesk(Vector3 desk, Transform customer) =>
        ((desk - customer.Position) with { Y = 0 }).Length() <= SameDeskDistance;

    static void SetCount(Label label, int count)
    {
        label.Count = count;
        label.View.SetActive(count > 0);
        label.View.Transform.Find("Image/Text")!.Object.Get<Engine.Label>()!.Text = "x" + count;
    }

    /// <summary>Over the table or counter in front of the customer.</summary>
    static Vector3 GetMoneyPos(Transform customer, string regionName, string key)
    {
        if (Commonmethod.IsHotel) return customer.Position + customer.Forward * 0.75f + Vector3.UnitY * 2.2f;
        var counter = PointManager.GetAllMovePointTran(regionName, (int)NPCPointType.LSCounterGuestPoint)?
            .Find(point => point.Record.relationID == key);
        return (counter ?? customer).Position + customer.Forward + Vector3.UnitY * 2.5f;
    }

    Label? CreateLabel(string regionName, Transform customer, string key)
    {
        var position = GetMoneyPos(customer, regionName, key);
        if (ProductionMarker.Create("DropMoneyCount", null, position, view => ClickUIMoney(view.Transform)) is not { } view)
            return null;
        view.Name += $"#{regionName}#{key}";
        labels.Add(new Label(key, regionName, position, view));
        return labels[^1];
    }
}
