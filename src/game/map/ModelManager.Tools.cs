using System.Collections;
using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Operations for tools and test scenes, and the keys of a tester build.</summary>
public sealed partial class ModelManager
{
    static readonly int[] listedMaps = [1, 2, 101];

    /// <summary>Scenery templates by map id, once <see cref="LoadMaps"/> has run.</summary>
    public Dictionary<int, Template> Maps { get; } = [];

    /// <summary>A map's buildings and landscape in layout coordinates: the last child of its level's "AllItem".</summary>
    public static Template? SceneryOf(string mapId) => AssetManager.Instance.Find<Template>("Level" + mapId)?.Children
        .FirstOrDefault(child => child.Name == "AllItem")?.Children.LastOrDefault();

    /// <summary>Waits for the start-up assets and then fills <see cref="Maps"/>.</summary>
    public IEnumerator LoadMaps()
    {
        var data = DataManager.Instance;
        LogUtil_qbt.LogInfo("DataManager.Instance.NowLoadCount:" + data.NowLoadCount);
        LogUtil_qbt.LogInfo("DataManager.Instance.AllLoadCount:" + data.AllLoadCount);
        yield return Wait.Until(() => data.NowLoadCount >= data.AllLoadCount);
        foreach (var mapId in listedMaps)
            if (SceneryOf($"{mapId}") is { } scenery)
                Maps[mapId] = scenery;
    }

    /// <summary>Adds the scenery of one of the <see cref="Maps"/> at its place in the world; null for another id.</summary>
    public SceneObject? CreatMap(int mapID)
    {
        var scenery = Maps.GetValueOrDefault(mapID)?.Create(EquipParent);
        scenery?.Transform.LocalPosition = -MapTraits.Of($"{mapID}").Shift;
        return scenery;
    }

    /// <summary>Adds a parking point at the origin of the layout to an item's region.</summary>
    /// <param name="itemID">Unless 0, becomes the item's id.</param>
    /// <param name="itemEff">Shows smoke at the point, in place of the smoke of the item's own upgrades.</param>
    public void CreatParkingPoint(ItemInfo itemInfo, int itemID, bool itemEff, SceneObject item)
    {
        if (itemID != 0) itemInfo.ItemID = itemID;
        DataManager.Instance.AddPoint(
            NPCPointType.NormalCarPoint, itemInfo.RegionName ?? "", Vector3.Zero, Transform.Rotation, owner: "");
        if (!itemEff || item.Get<Model>() is not { } model) return;
        model.YanwuEff = false;
        model.ShowSmoke(-GetMapShiftPos());
    }

    /// <summary>Z upgrades the order area; X and C make the ground clean and dirty.</summary>
    void CheckTestKeys()
    {
        var input = World.Service<Input>();
        if (World.Service<Pointers>().IsTyping) return;
        if (input.IsPressed(Key.Z))
        {
            OrderAreaLevelChange(1, doAnim: true);
            CreatTips("ski_resort", TipsType.Hire, show: true);
        }
        if (input.IsPressed(Key.X)) Bus.Fire(Msg.ChangeSceneMaterial, "0");
        if (input.IsPressed(Key.C)) Bus.Fire(Msg.ChangeSceneMaterial, "1");
    }
}
