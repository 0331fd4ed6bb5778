using Quarnel.Rules;

namespace Quarnel;

/// <summary>The features that the first map's tasks unlock one by one.</summary>
public enum ModuleType { None, EnergyBall, TruckOrder, Recipe, SpeedUp, Hotel }

public sealed partial class MapData
{
    readonly HashSet<int> modules = [];

    /// <summary>On the first map, tasks unlock the modules. All other maps have every module.</summary>
    internal bool HasModule(ModuleType module) => MapId.ToInt() > 1 || modules.Contains((int)module);

    void FindModules()
    {
        modules.Clear();
        foreach (var task in FinishTasks ?? [])
            modules.Add(Tables.Row("SceneTaskFacade", task).Int("moduleActive"));
    }
}
