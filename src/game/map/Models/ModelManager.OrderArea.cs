using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The area where goods are made and the one that sells them: their facilities and walls rise together.</summary>
public sealed partial class ModelManager
{
    /// <summary>
    /// Seconds that the walls need, that each facility gets for itself, and that everything stays to be looked at.
    /// </summary>
    const float WallTime = 0.3f, EachTime = 0.15f, ShowTime = 1.2f;

    public bool IsSpecialArea(string regionName) =>
        IsOrderArea(regionName) || regionName != "" && regionName == SpecialAreaName();

    public bool IsOrderArea(string regionName) => regionName != "" && regionName == MapTraits.Current.OrderArea;

    /// <summary>The area of the current map that sells what the player makes; "" when it has none.</summary>
    public string SpecialAreaName() => MapTraits.Current.SellingArea;

    /// <summary>Shows every new level that the production area gets while the player is in it, or from a tester.</summary>
    void FollowProductionArea()
    {
        ServerMessages.Instance.Listen<RegionItems>(this, (_, _) => Rise());
        ServerMessages.Instance.Listen<RegionChanged>(this, (news, _) =>
        {
            if (Player.IsOpenProduct && news.Region.Id == MapTables.Area(SpecialAreaName()).Int("id")) Rise();
        });

        void Rise() => OrderAreaLevelChange(Player.GetProductionAreaMaxLevel(), doAnim: true);
    }

    /// <param name="level">One less than the level of the production area.</param>
    /// <param name="doAnim">Shows it piece by piece, and tells when it is done.</param>
    public void OrderAreaLevelChange(int level, bool doAnim) => StartRoutine(LevelChange(level, doAnim));

    public IEnumerator LevelChange(int level, bool doAnim)
    {
        Transform[] walls = [.. art.OrderArea?.Children.Where(child => child.Name == "Wall") ?? []];
        if (AssetManager.Instance.Find<Material>($"{MapTraits.Current.OrderWalls}{level + 1:00}") is { } look)
            foreach (var wall in walls)
                Paint(wall, look);
        if (doAnim)
        {
            ShowEffects(true);
            yield return WallTime;
        }
        foreach (var (items, place) in BoughtPlaces())
        {
            var item = items[place];
            if (!doAnim && item.ModelLevel == level + 1) continue;
            DataManager.Instance.GetModelUpgradeID(item, upgrade: true, level + 1 - item.ModelLevel, !doAnim);
            if (doAnim && IsOrderArea(item.RegionName)) yield return EachTime;
        }
        ShowEffects(false);
        SceneHelper.Instance.DisableHightLight();
        yield return ShowTime;
        if (doAnim) Bus.Fire("Msg_OrderAreaLevelChangeFinish");

        void ShowEffects(bool areShown)
        {
            foreach (var wall in walls) wall.Children.FirstOrDefault()?.Object.SetActive(areShown);
        }
    }

    /// <summary>Where the facilities that the player has in both areas stand in their lists.</summary>
    List<(List<ItemDetails> Items, int Place)> BoughtPlaces()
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

    static void Paint(Transform wall, Material look)
    {
        if (wall.Object.Get<MeshRenderer>() is { } renderer)
            renderer.SharedMaterials = [look, .. renderer.SharedMaterials.Skip(1)];
    }
}
