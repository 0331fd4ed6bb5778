using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The orders of the production view: customers waiting for a cook, and finished goods waiting for the waiter.</summary>
public sealed class ProductDesk
{
    const string AppearAnimation = "EFF_chuxian";

    /// <summary>Where goods stand on each map's desk, in world coordinates.</summary>
    static readonly Dictionary<string, Vector3[]> placesByMap = new()
    {
        [Define.HotelMapID] = [new(113.5f, 0.93f, -119), new(113.5f, 0.93f, -118.2f)],
        [Define.SeasideMapID] = [new(-16.7f, 1, 215.5f), new(-16.7f, 1, 214.8f)],
    };

    readonly Vector3[] places = placesByMap.GetValueOrDefault(Commonmethod.MapId, []);
    readonly List<AIProductRole> finishedOrders = [];
    readonly Dictionary<AIProductRole, (int Place, SceneObject Holder)> shown = [];
    /// <summary>The arrival number of the next customer.</summary>
    int ProductEnterCustomIndex;

    /// <summary>The customers whose order no cook has taken yet, in order of arrival.</summary>
    public List<AIProductRole> WaitingCustomers { get; } = [];

    public int ProductOrderNum => finishedOrders.Count;

    /// <summary>The customer whose goods have been on the desk longest.</summary>
    public AIProductRole? GetProductOrder() => finishedOrders.FirstOrDefault();

    /// <summary>Returns the customer's arrival number.</summary>
    public int AddWaitingCustomer(AIProductRole custom)
    {
        WaitingCustomers.Add(custom);
        return ProductEnterCustomIndex++;
    }

    public void Put(AIProductRole? custom)
    {
        if (custom != null) finishedOrders.Add(custom);
        ShowProductOnDesk();
    }

    public void Take(AIProductRole? custom)
    {
        if (custom == null) return;
        if (shown.Remove(custom, out var goods))
        {
            ObjectPoolManager.Instance.Recycle(goods.Holder.Transform.Child(0).Object);
            goods.Holder.Destroy();
        }
        finishedOrders.Remove(custom);
        ShowProductOnDesk();
    }

    /// <summary>Shows the first order that is not yet shown, if the desk has a free place.</summary>
    void ShowProductOnDesk()
    {
        if (shown.Count >= places.Length || finishedOrders.Find(order => !shown.ContainsKey(order)) is not { } custom) return;
        var model = custom.Goods.Text("productModel");
        if (NewAIAssetLoad.Take(model) is not { } goods)
        {
            LogUtil_qbt.LogError($"AI-- exce product model not could:{model},orderId:{custom.OrderId}");
            return;
        }
        var place = Enumerable.Range(0, places.Length).Except(shown.Values.Select(taken => taken.Place)).First();
        var holder = new SceneObject("product_" + custom.OrderId);
        holder.Transform.Position = places[place];
        goods.Transform.SetParent(holder.Transform, keepWorld: false);
        goods.Get<Animator>()?.Play(AppearAnimation);
        shown[custom] = (place, holder);
    }
}
