/*
 * Forwards requests for these windows to Windows, Pages or the window classes' own static methods,
 * and keeps no state of its own.
 */
namespace Quarnel;

// The openers of the task, pass and mail windows.
public sealed partial class ServiceUpManage
{
    /// <summary>
    /// Looked up anew on each read instead of cached, so callers must allow for null when the
    /// window is not found.
    /// </summary>
    public TaskManagement? taskManagement => Windows.Find<TaskManagement>();

    public TrafficPermitInterface? trafficPermitInterface => Windows.Find<TrafficPermitInterface>();

    public void TaskManagementInit() => Pages.Open<TaskManagement>(ServiceType.taskManagement, template: "taskmanagement");

    /// <inheritdoc cref="TrafficPermitInterface.Open"/>
    public void TrafficPermitInterfaceInit(int gotoId) => TrafficPermitInterface.Open(gotoId);

    /// <inheritdoc cref="TrafficPermitTs.Open"/>
    public void TrafficPermitTsInit(string text) => TrafficPermitTs.Open(text);

    /// <inheritdoc cref="TrafficPermitAwardItem.MoveAll"/>
    public void SetTrafficPermitAwardItemMove(bool isProductionEsc) => TrafficPermitAwardItem.MoveAll(this, isProductionEsc);

    /// <summary>
    /// The id reaches the hint through the callback that Windows.Open receives.
    /// </summary>
    public void AccomplishTaskHintInit(string id) => Windows.Open<AccomplishTaskHint>(hint => hint.curId = id);

    public void MailOpen() => Windows.Open<UIMail>();
}
