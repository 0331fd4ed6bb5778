using System.Collections;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Brings a map that has just been built to the state that the player has saved, and then tells everybody that it stands.</summary>
public sealed partial class ModelManager
{
    public void LoadingMapFinish(string? mapName) => StartRoutine(WaitLoadingMapFinish(mapName));

    public IEnumerator WaitLoadingMapFinish(string? mapName)
    {
        var data = DataManager.Instance;
        RegionData[] regions = [.. Player.GetCurMapData().RegionDatas];
        foreach (var region in regions)
            if (data.MapDetails.UnlockRegionInfo.Exists(open => open.RegionName == region.RegionName))
                data.CheckRegionDateByServer(region.RegionName);
        yield return 0.1f;

        foreach (var region in regions)
            if (data.MapDetails.LockRegionInfo.Exists(locked => locked.RegionName == region.RegionName))
                data.UnlockRegion(region.RegionName);
        OrderAreaLevelChange(Player.GetProductionAreaMaxLevel(), doAnim: false);
        SceneHelper.Instance.DisableHightLight();
        DayNightChange(Player.Shift);
        yield return null;
        yield return null;

        // Now rather than when the first guest asks for his way.
        _ = World.Service<Navigation>().Mesh;
        Bus.Fire("Msg_LoadingMapFinish", mapName!);
        nowEarnings = Earnings;
        StartChangeEarnings = true;
        functionInterface = World.Scenes.Find("Canvas/ServiceUpManage/FunctionInterface");
    }
}
