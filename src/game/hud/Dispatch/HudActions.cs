using Quarnel.Engine;

namespace Quarnel;

/// <summary>Runs the methods marked with <see cref="HudActionAttribute"/> and <see cref="MapTapAttribute"/>.</summary>
public static class HudActions
{
    static readonly ILookup<string, HudMethod> buttons =
        HudMethod.With<HudActionAttribute>().ToLookup(action => action.Mark.Button, action => action.Method);

    static readonly ILookup<string, HudMethod> tags =
        HudMethod.With<MapTapAttribute>().ToLookup(action => action.Mark.Tag, action => action.Method);

    /// <summary>The button name of every action. Each name must occur only once.</summary>
    public static IEnumerable<string> ButtonNames => buttons.SelectMany(group => group.Select(_ => group.Key));

    /// <summary>Returns false if the button has no action.</summary>
    internal static bool Run(ServiceUpManage hud, string button) => Run(buttons[button], hud);

    /// <summary>Returns false if the tag has no action.</summary>
    internal static bool RunMapTap(ServiceUpManage hud, string tag, SceneObject target) => Run(tags[tag], hud, target);

    static bool Run(IEnumerable<HudMethod> methods, ServiceUpManage hud, params ReadOnlySpan<object> args)
    {
        if (methods.FirstOrDefault() is not { } method) return false;
        method.Invoke(null, hud, args);
        return true;
    }
}
