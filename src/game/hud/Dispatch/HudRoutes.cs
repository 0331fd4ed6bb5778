/*
 * Groups the marked methods by message once, then calls those whose keys accept the arguments:
 * static ones once, instance ones on each matching component below the HUD.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Delivers bus messages to the methods marked with <see cref="HudRouteAttribute"/>.</summary>
static class HudRoutes
{
    static readonly Dictionary<string, (HudRouteAttribute Mark, HudMethod Method)[]> routes =
        HudMethod.With<HudRouteAttribute>().GroupBy(route => route.Mark.Message)
            .ToDictionary(group => group.Key, group => group.ToArray());

    public static IEnumerable<string> Messages => routes.Keys;

    /// <summary>Returns false if no route takes the message with these arguments.</summary>
    public static bool Dispatch(ServiceUpManage hud, string message, object[] args)
    {
        // Filled by the first accepted instance route and reused by later ones.
        List<Component>? components = null;
        var isRouted = false;
        foreach (var (mark, method) in routes.GetValueOrDefault(message, []))
        {
            if (!mark.Accepts(args)) continue;
            // Set before the search for components, so a route without a live target still counts.
            isRouted = true;
            if (method.TargetType is not { } type)
            {
                method.Invoke(null, hud, args);
                continue;
            }
            components ??= hud.Object.GetAllBelow<Component>(includeInactive: true);
            // Earlier handlers may have destroyed a listed component or started closing its
            // window, so both are checked just before each call.
            foreach (var component in components)
                if (type.IsInstanceOfType(component) && component.IsAlive() &&
                    component.Object.GetAbove<Window>() is not { IsClosing: true })
                    method.Invoke(component, hud, args);
        }
        return isRouted;
    }
}
