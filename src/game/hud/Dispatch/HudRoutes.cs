using Quarnel.Engine;

namespace Quarnel;

/// <summary>Delivers bus messages to the methods marked with <see cref="HudRouteAttribute"/>.</summary>
static class HudRoutes
{
    static readonly ILookup<string, (HudRouteAttribute Mark, HudMethod Method)> routes =
        HudMethod.With<HudRouteAttribute>().ToLookup(route => route.Mark.Message);

    public static IEnumerable<string> Messages => routes.Select(group => group.Key);

    public static void Dispatch(ServiceUpManage hud, string message, object[] args)
    {
        List<Component>? components = null;
        foreach (var (mark, method) in routes[message])
        {
            if (!mark.Accepts(args)) continue;
            if (method.TargetType is not { } type)
            {
                method.Invoke(null, hud, args);
                continue;
            }
            components ??= hud.Object.GetAllBelow<Component>(includeInactive: true);
            foreach (var component in components)
                if (type.IsInstanceOfType(component) && component.IsAlive() &&
                    component.Object.GetAbove<Window>() is not { IsClosing: true })
                    method.Invoke(component, hud, args);
        }
    }
}
