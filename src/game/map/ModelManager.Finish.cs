using System.Collections;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Applies the player's saved state to a newly built map, then announces that the map has loaded.</summary>
public sealed partial class ModelManager
{
    public void LoadingMapFinish(string? mapName) => StartRoutine(WaitLoadingMapFinish(mapName));

    public IEnumerator WaitLoadingMapFinish(string? mapName)
    {
        // Apply everything in one frame, so that the initial layout is never visible.
        foreach (var region in Map.RegionDatas.ToArray()) DataManager.Instance.UnlockRegion(region.RegionName);
        OrderAreaLevelChange(Player.GetProductionAreaMaxLevel(), doAnim: false);
        SceneHelper.Instance.DisableHightLight();
        DayNightChange(Player.Shift);
        yield return 0.1f;
        yield return null;

        // Build the navigation mesh now rather than on the first path query.
        _ = World.Service<Navigation>().Mesh;
        Bus.Fire(Msg.LoadingMapFinish, mapName!);
        nowEarnings = Earnings;
        StartChangeEarnings = true;
        functionInterface = World.Scenes.Find("Canvas/ServiceUpManage/FunctionInterface");
    }
}
