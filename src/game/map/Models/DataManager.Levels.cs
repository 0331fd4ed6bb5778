using Quarnel.Rules;

namespace Quarnel;

/// <summary>Applies facility levels, which the server owns, to the lists and the venue.</summary>
public sealed partial class DataManager
{
    /// <summary>The "type" of models that take the level of their owner.</summary>
    internal const int Seat = 5;

    /// <summary>Upgrades a facility by some levels, or previews the upgrade.</summary>
    /// <param name="doAnim">Despite its name, true skips the smoke, bounce and glow, as when a map is loaded.</param>
    /// <returns>The new item id; "" if there is no such level.</returns>
    public string GetModelUpgradeID(ItemDetails itemDetails, bool upgrade, int addLevel, bool doAnim)
    {
        var itemID = MapTables.Level(itemDetails.ModelKeyID, itemDetails.ModelLevel + addLevel).Text("item_id");
        ModelUpgrade(itemDetails, itemID, upgrade && itemID != "", doAnim, addLevel);
        return itemID;
    }

    /// <summary>Changes a facility's item. It keeps its list index, by which the server identifies it.</summary>
    /// <param name="doAnim">See <see cref="GetModelUpgradeID"/>.</param>
    public void ModelUpgrade(ItemDetails itemDetails, string itemID, bool upgrade, bool doAnim, int addLevel)
    {
        var upgraded = itemDetails with
        {
            ItemID = itemID.ToInt(),
            ModelType = MapTables.Level(itemID.ToInt()).Int("model_id"),
            ModelLevel = itemDetails.ModelLevel + addLevel,
        };
        ModelManager.Instance.UpgradeItem(ToLayout(upgraded), itemDetails, upgrade, doAnim);
        if (!upgrade || itemDetails.FunctionType == Seat) return;
        var items = MapDetails.MapItemDetails[itemDetails.RegionName];
        items[items.FindIndex(item => item.StartPosition == itemDetails.StartPosition)] = upgraded;
    }

    /// <summary>The displayed name of a row of "Model"; "" if there is no such row.</summary>
    public string GetModelName(int key) =>
        MapTables.Model(key) is { } model ? NameOf(model.GetValue("name")) : "";

    static ItemInfo ToLayout(ItemDetails item) => new()
    {
        ModelType = item.ModelType,
        ItemID = item.ItemID,
        ModelKeyID = item.ModelKeyID,
        ModelLevel = item.ModelLevel,
        StartPosition = LayoutText.Write(item.StartPosition[0]),
        StartRotation = LayoutText.Write(item.StartRotation),
        StartScale = LayoutText.Write(item.StartScale),
        RegionName = item.RegionName,
    };
}
