/*
 * Decides which HUD buttons carry a lit red dot. The constructor collects the dots by button name
 * and logs conditions that name no such button. Refresh then combines two sources per dot: the
 * manual switch kept by Set, and the condition methods, which are polled.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Shows the red dot of each HUD button, its child "Dot", while one of its <see cref="HudDotAttribute"/> methods returns true or
/// <see cref="Set"/> has switched it on.
/// </summary>
public sealed class RedDots
{
    static readonly ILookup<string, HudMethod> conditions =
        HudMethod.With<HudDotAttribute>().ToLookup(condition => condition.Mark.Button, condition => condition.Method);

    readonly ServiceUpManage hud;
    readonly Dictionary<string, SceneObject> dots = [];
    readonly HashSet<string> switchedOn = [];

    internal RedDots(ServiceUpManage hud, UiMainInterface view)
    {
        this.hud = hud;
        foreach (var button in view.Object.GetAllBelow<HudButton>(includeInactive: true))
            if (button.Transform.Find("Dot") is { } dot)
                dots[button.Name] = dot.Object;
        foreach (var group in conditions.Where(group => !dots.ContainsKey(group.Key)))
            Log.Error($"{group.First()} names \"{group.Key}\", which is not a HUD button with a dot");
    }

    public bool IsShown(Component button) => dots.GetValueOrDefault(button.Name) is { ActiveSelf: true };

    /// <summary>
    /// The button must have a dot, or the lookup in Refresh throws. Switching off leaves the dot
    /// lit while a condition still holds.
    /// </summary>
    public void Set(string button, bool isOn)
    {
        if (isOn) switchedOn.Add(button);
        else switchedOn.Remove(button);
        Refresh(button);
    }

    internal void Refresh()
    {
        foreach (var button in dots.Keys) Refresh(button);
    }

    /// <summary>
    /// A button without conditions yields an empty group, so only the manual switch counts.
    /// </summary>
    void Refresh(string button) =>
        dots[button].SetActive(switchedOn.Contains(button) || conditions[button].Any(method => method.Invoke(null, hud) is true));
}
