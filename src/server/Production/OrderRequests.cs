/*
 * Lists, replaces and ships a map's orders. An order is addressed by its place in the map's list,
 * and replacing one keeps the place, so the other indexes stay valid. Deleting draws a new order
 * that waits until WaitEnd, and EndWait clears that wait for diamonds. Ship trades materials for
 * the reward, occupies a truck until its finish time and draws the next order.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Orders that trucks deliver.</summary>
sealed class OrderRequests(ServerState server)
{
    [Request(Net_GetOrderData, "counter map")]
    Answer List(Venue map)
    {
        map.FillOrders();
        return [Answer.Updates(new OrdersChanged(new OrderListRecord { Map = map.Id, Orders = map.Orders }))];
    }

    [Request(Net_DelOneOrderData, "counter map place")]
    Answer Delete(Venue map, int place)
    {
        // A waiting order cannot be deleted again, so the wait cannot be restarted or skipped this
        // way.
        if (Waits(GetOrder(map, place))) throw Refuse.NotReady;
        map.Orders[place] = map.DrawOrder() with { WaitEnd = server.Now + server.Settings.OrderWait };
        return [Changed(map, place)];
    }

    [Request(Net_EndWaitTime, "counter map place")]
    Answer EndWait(Venue map, int place)
    {
        var order = GetOrder(map, place);
        if (!Waits(order)) throw Refuse.AlreadyDone;
        // Paying comes first: if the diamonds are short, it throws and the wait stays.
        map.PayDiamonds((long)server.Cost(CostRow.EndOrderWaitPrice));
        map.Orders[place] = order with { WaitEnd = 0 };
        return [map.Balances(), Changed(map, place)];
    }

    [Request(Net_OrderTransport, "counter map place truck isTutorial")]
    Answer Ship(Player player, Venue map, int place, int truck, bool isTutorial)
    {
        // The guide to the orders comes after the forced tutorial.
        var hasShipped = map.Counters.GetValueOrDefault(Counter.OrdersShipped) > 0;
        // After the forced tutorial, the flag still counts while this map has no shipped order.
        var isFirst = isTutorial && (player.SavePoint < Player.TutorialOver || !hasShipped);
        // The tutorial shipment uses place 0, ignores a wait there and takes its goods from the
        // fixed tutorial order, not from the drawn one.
        if (isFirst) place = 0;
        var order = GetOrder(map, place);
        if (!isFirst && Waits(order)) throw Refuse.NotReady;
        var row = server.Tables.Row("SceneOrder", isFirst ? (int)server.Cost(CostRow.TutorialOrder) : order.Id)
            ?? throw Refuse.NotFound;
        var isAway = map.Trucks.TryGetValue(truck, out var trip) && trip.Finish > server.Now;
        // Trucks are numbered from 1 up to a limit that depends on the map and its stars. A past
        // trip stays in Trucks but no longer blocks the truck.
        if (isAway || truck < 1 || truck > server.Economy.Trucks(map.Id, map.Stars)) throw Refuse.PlaceFull;
        // Throws if materials are missing, before the reward, truck or order is touched.
        map.Pay(new Bundle { Materials = row.Pairs("materials", "material_count") });
        // The reward is granted on departure; the trip only keeps the truck busy.
        map.Grant(new Bundle
        {
            Cash = row.Int("gold"),
            Diamonds = row.Int("zuan"),
            Materials = row.Pairs("goods", "goods_count"),
        });
        var seconds = row.Int("need_seconds");
        map.Trucks[truck] = new ShipmentRecord { Place = place, Finish = server.Now + seconds, Seconds = seconds };
        map.Orders[place] = map.DrawOrder();
        player.Count(Counter.OrdersShipped, where: map);
        var pass = player.GainExperience(server.Economy.PassExperience(PassTask.Order));
        return
        [
            map.Balances(),
            Changed(map, place, player.MaterialsChanged()),
            Answer.Primary(Answer.Updates(new ShipmentChanged(map.Id, truck, place, map.Trucks[truck].Finish))),
            .. pass,
        ];
    }

    static Message Changed(Venue map, int place, params IEnumerable<Pair> more) =>
        Answer.Updates([new OrderChanged(map.Id, place, map.Orders[place].Id, map.Orders[place].WaitEnd), .. more]);

    /// <summary>
    /// A negative or too large place yields null and so a refusal, not an index error.
    /// </summary>
    static OrderRecord GetOrder(Venue map, int place) => map.Orders.ElementAtOrDefault(place) ?? throw Refuse.NotFound;

    bool Waits(OrderRecord order) => order.WaitEnd > server.Now;
}
