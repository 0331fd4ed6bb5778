/*
 * Checks when a rise of the press counter between two frames counts as a click. Check compares the
 * counter with that of the call before, so each test depends on the order of its calls.
 */
namespace Quarnel.Desktop.Tests;

public sealed class MissedClicksTests
{
    readonly MissedClicks clicks = new(count: 5);

    [Fact]
    public void A_click_between_two_frames_is_found_once()
    {
        Assert.True(clicks.Check(6, isInWindow: true, isHeld: false));
        Assert.False(clicks.Check(6, isInWindow: true, isHeld: false));
        // The press outside the window uses up count 7, so returning with the same count finds
        // nothing.
        Assert.False(clicks.Check(7, isInWindow: false, isHeld: false));
        Assert.False(clicks.Check(7, isInWindow: true, isHeld: false));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drag_that_leaves_the_window_is_no_click_wherever_it_ends(bool returns)
    {
        clicks.OnPress();
        Assert.False(clicks.Check(5, isInWindow: true, isHeld: true));
        Assert.False(clicks.Check(5, isInWindow: false, isHeld: true));
        if (returns) Assert.False(clicks.Check(5, isInWindow: true, isHeld: true));
        // The counter rises only as the drag ends, but OnPress has already announced this press.
        Assert.False(clicks.Check(6, isInWindow: returns, isHeld: false));
        Assert.False(clicks.Check(6, isInWindow: true, isHeld: false));
    }
}
