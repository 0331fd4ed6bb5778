using System.Collections;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// Brings a map that has just been built to the state that the player has saved, and then tells everybody that it stands.
/// </summary>
public sealed partial class ModelManager
{
    public void LoadingMapFinish(string? mapName) => StartRoutine(WaitLoadingMapFinish(mapName));

    public IEnumerator WaitLoadingMapFinish(string? mapName)
    {
        // All at once, so that nobody sees the hotel as it is without the player.
        foreach (var region in Player.GetCurMapData().RegionDatas.ToArray()) DataManager.Instance.UnlockRegion(region.RegionName);
        OrderAreaLevelChange(Player.GetProductionAreaMaxLevel(), doAnim: false);
        SceneHelper.Instance.DisableHightLight();
        DayNightChange(Player.Shift);
        yield return 0.1f;
        yield return null;

        // Now rather than when the first guest asks for his way.
        _ = World.Service<Navigation>().Mesh;
        Bus.Fire("Msg_LoadingMapFinish", mapName!);
        nowEarnings = Earnings;
        StartChangeEarnings = true;
        functionInterface = World.Scenes.Find("Canvas/ServiceUpManage/FunctionInterface");
    }
}
