namespace Quarnel;

// The openers of the venue events and reward popups.
public sealed partial class ServiceUpManage
{
    /// <summary>0 while no icon offers to skip the night.</summary>
    public int MoonCameOutState => 0; // NotBuiltYet
}
