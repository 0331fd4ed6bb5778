using Quarnel.Rules;

namespace Quarnel;

/// <summary>The levels of facilities. The server owns them; here they reach the lists and the venue.</summary>
public sealed partial class DataManager
{
    /// <summary>The "type" of models that follow the one they belong to.</summary>
    const int Seat = 5;

    /// <summary>Raises a facility by some levels, or only shows what that would look like.</summary>
    /// <param name="doAnim">Without smoke, bounce and glow, as when a map is loaded.</param>
    /// <returns>The item that it is then; "" when there is no such level.</returns>
    public string GetModelUpgradeID(ItemDetails itemDetails, bool upgrade, int addLevel, bool doAnim)
    {
        var itemID = MapTables.Level(itemDetails.ModelKeyID, itemDetails.ModelLevel + addLevel)?.GetValue("item_id") ?? "";
        ModelUpgrade(itemDetails, itemID, upgrade && itemID != "", doAnim, addLevel);
        return itemID;
    }

    /// <summary>Gives a facility another item. It keeps its place in the list, by which the server counts.</summary>
    public void ModelUpgrade(ItemDetails itemDetails, string itemID, bool upgrade, bool doAnim, int addLevel)
    {
        var raised = itemDetails with
        {
            ItemID = itemID.ToInt(),
            ModelType = MapTables.Level(itemID.ToInt()).Int("model_id"),
            ModelLevel = itemDetails.ModelLevel + addLevel,
        };
        ModelManager.Instance.UpgradeItem(ToLayout(raised), itemDetails, upgrade, doAnim);
        if (!upgrade || itemDetails.FunctionType == Seat) return;
        var items = MapDetails.MapItemDetails[itemDetails.RegionName];
        items[items.FindIndex(item => item.StartPosition == itemDetails.StartPosition)] = raised;
    }

    public string GetModelName(int key) => MapTables.Model(key)?.GetValue("name") ?? "";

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
