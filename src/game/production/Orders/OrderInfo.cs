using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>An order of the current map with its row of "SceneOrder".</summary>
/// <param name="SendId">The position in the map's order list.</param>
/// <param name="WaitSeconds">How long the slot still waits after a deletion.</param>
public sealed record OrderInfo(int SendId, RowData? Row, double WaitSeconds)
{
    /// <summary>The row of "Cost" that names the tutorial's order.</summary>
    const int directOrdersId = CostRow.TutorialOrder;

    public static int Experience => GlobalDataManater.Economy.PassExperience(PassTask.Order);

    /// <summary>Whether the slot waits for its next order.</summary>
    public bool isRefreshTime => WaitSeconds > 0;

    public GoodsAmount[] Needs => GoodsAmount.Read(Row, "materials", "material_count");

    public GoodsAmount[] Rewards => GoodsAmount.Read(Row, "goods", "goods_count");

    public bool isEnoughMaterial => Needs.All(need => need.IsHeld);

    /// <summary>The map's orders; during the tutorial only its own.</summary>
    public static OrderInfo[] OnBoard() => TutorialManager.IsTutorial
        ? [new(0, Tables.Row("SceneOrder", Tables.Cost(directOrdersId)), 0)]
        : [.. Map.orderData.Select(Of)];

    public static OrderInfo Of(OrderData order) =>
        new(order.sendId.ToInt(), Tables.Row("SceneOrder", order.orderId), order.timeRemaining);

    public string Cell(string column) => Row.Text(column);
}
