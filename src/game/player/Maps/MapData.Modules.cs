using Quarnel.Rules;

namespace Quarnel;

/// <summary>What tasks of the first map open one after the other.</summary>
public enum ModuleType { None, EnergyBall, TruckOrder, Recipe, SpeedUp, Hotel }

public sealed partial class MapData
{
    readonly HashSet<int> modules = [];

    /// <summary>On the first map modules come with its tasks; every other map has them all.</summary>
    internal bool HasModule(ModuleType module) => MapId.ToInt() > 1 || modules.Contains((int)module);

    void FindModules()
    {
        modules.Clear();
        foreach (var task in FinishTasks ?? [])
            modules.Add(GlobalDataManater.Tables.Row("SceneTaskFacade", task).Int("moduleActive"));
    }
}
