using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows its object's children only during the day shift, such as the bathers on a beach.</summary>
public sealed class DaytimeOnly : Component
{
    protected override void Start()
    {
        Show(Player.Shift);
        Bus.On(this, Msg.DayNightChange, args => Show((WorkType)args[0]));
    }

    void Show(WorkType shift)
    {
        foreach (var child in Transform.Children) child.Object.SetActive(shift == WorkType.daytime);
    }
}
