namespace Quarnel;

// The openers of the order and warehouse windows.
public sealed partial class ServiceUpManage
{
    public OrderJumpToManufacture CurOrderJumpToManufacture { get; } = new();

    public OrderInterface? curOrderInterface => Windows.Find<OrderInterface>();

    public WarehouseInterface? CurWarehouseInterface => Windows.Find<WarehouseInterface>();

    /// <param name="materialsId">The building material whose order is selected, or "".</param>
    public void OrderInterfaceInit(string materialsId) =>
        Pages.Replace<OrderInterface>(ServiceType.nullPage, window => window.buildingMaterialsId = materialsId);

    /// <inheritdoc cref="GoodsSources.GoTo"/>
    public void GoToSourceOf(string materialId, Window? from) => GoodsSources.GoTo(new GoodsInfo(materialId), from);

    public void WarehouseInterfaceInit() =>
        Pages.Replace<WarehouseInterface>(ServiceType.multielement, template: "WarehouseAndProductionInterface");
}
