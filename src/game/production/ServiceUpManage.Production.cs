namespace Quarnel;

// The openers of the order and warehouse windows.
public sealed partial class ServiceUpManage
{
    public void WarehouseInterfaceInit() => NotBuiltYet();
}
