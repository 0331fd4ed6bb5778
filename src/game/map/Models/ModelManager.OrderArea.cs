using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The order area and the selling area, whose facilities and walls are upgraded together.</summary>
public sealed partial class ModelManager
{
    /// <summary>Durations in seconds: the wall effect, the pause after each facility, and the pause at the end.</summary>
    const float WallTime = 0.3f, EachTime = 0.15f, ShowTime = 1.2f;

    public bool IsSpecialArea(string regionName) =>
        IsOrderArea(regionName) || regionName != "" && regionName == SpecialAreaName();

    public bool IsOrderArea(string regionName) => regionName != "" && regionName == MapTraits.Current.OrderArea;

    /// <summary>The selling area of the current map; "" if it has none.</summary>
    public string SpecialAreaName() => MapTraits.Current.SellingArea;

    /// <summary>Plays the upgrade when the production area gains a level in the production view or by a test command.</summary>
    void FollowProductionArea()
    {
        ServerMessages.Instance.Listen<RegionItems>(this, (_, _) => Upgrade());
        ServerMessages.Instance.Listen<RegionChanged>(this, (message, _) =>
        {
            if (Player.IsOpenProduct && message.Region.Id == MapTables.Area(SpecialAreaName()).Int("id")) Upgrade();
        });

        void Upgrade() => OrderAreaLevelChange(Player.GetProductionAreaMaxLevel(), doAnim: true);
    }

    /// <param name="level">One less than the level of the production area.</param>
    /// <param name="doAnim">Upgrade the facilities one by one and send a message at the end.</param>
    public void OrderAreaLevelChange(int level, bool doAnim) => StartRoutine(LevelChange(level, doAnim));

    public IEnumerator LevelChange(int level, bool doAnim)
    {
        Transform[] walls = [.. art.OrderArea?.Children.Where(child => child.Name == "Wall") ?? []];
        if (AssetManager.Instance.Find<Material>($"{MapTraits.Current.OrderWalls}{level + 1:00}") is { } material)
            foreach (var wall in walls)
                Paint(wall, material);
        foreach (var decor in AllModel.GetAllBelow<LevelDecor>()) decor.Show(level, doAnim);
        if (doAnim)
        {
            ShowEffects(true);
            yield return WallTime;
        }
        foreach (var (items, index) in BoughtFacilities())
        {
            var item = items[index];
            if (!doAnim && item.ModelLevel == level + 1) continue;
            DataManager.Instance.GetModelUpgradeID(item, upgrade: true, level + 1 - item.ModelLevel, !doAnim);
            if (doAnim && IsOrderArea(item.RegionName)) yield return EachTime;
        }
        ShowEffects(false);
        SceneHelper.Instance.DisableHightLight();
        yield return ShowTime;
        if (doAnim) Bus.Fire(Msg.OrderAreaLevelChangeFinish);

        void ShowEffects(bool areShown)
        {
            foreach (var wall in walls) wall.Children.FirstOrDefault()?.Object.SetActive(areShown);
        }
    }

    /// <summary>The list and the index of every bought facility in both areas.</summary>
    List<(List<ItemDetails> Items, int Place)> BoughtFacilities()
    {
        var places = new List<(List<ItemDetails>, int)>();
        var map = DataManager.Instance.MapDetails;
        foreach (var region in map.UnlockRegionInfo.Where(region => IsSpecialArea(region.RegionName)))
        {
            var items = map.MapItemDetails[region.RegionName];
            for (var i = 0; i < items.Count; i++)
                if (items[i].ModelLevel > 0)
                    places.Add((items, i));
        }
        return places;
    }

    static void Paint(Transform wall, Material material)
    {
        if (wall.Object.Get<MeshRenderer>() is { } renderer)
            renderer.SharedMaterials = [material, .. renderer.SharedMaterials.Skip(1)];
    }
}
