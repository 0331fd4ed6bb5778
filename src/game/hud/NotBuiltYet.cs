namespace Quarnel;

public sealed partial class ServiceUpManage
{
    /// <summary>The body of an opener whose window does not exist yet. Delete this file with its last caller.</summary>
    void NotBuiltYet() => FunctionNotOpen();
}
