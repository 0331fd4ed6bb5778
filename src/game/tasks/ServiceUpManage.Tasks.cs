namespace Quarnel;

// The openers of the task, pass and mail windows.
public sealed partial class ServiceUpManage
{
    public void TaskManagementInit() => NotBuiltYet();

    public void TrafficPermitInterfaceInit(int gotoId) => NotBuiltYet();

    public void MailOpen() => NotBuiltYet();
}
