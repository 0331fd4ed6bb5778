using Quarnel.Rules;

namespace Quarnel;

/// <summary>Finds the rows that say what people look like, what they carry, and who is spawned.</summary>
static class RoleRows
{
    public const string People = "HotelAIRole", Vehicles = "HotelAIVehicle", Spawns = "HotelAIFactory";

    /// <summary>The current map's spawn rows.</summary>
    public static IReadOnlyList<RowData> SpawnRows => Tables.Rows(Spawns, "scene_id", Commonmethod.MapId);

    /// <summary>The current map's first spawn row of a kind, for a region, or both.</summary>
    public static RowData? SpawnRow(string? npcType = null, string? regionName = null) => SpawnRows
        .FirstOrDefault(row => (npcType ?? row.NpcType) == row.NpcType && (regionName ?? row.RegionName) == row.RegionName);

    /// <summary>The role row of a member of staff or of an outfit.</summary>
    public static RowData? ByModelId(string modelId) => Tables.Rows(People, "model_id", modelId).FirstOrDefault();

    /// <summary>The first outfit of an action row that suits a person.</summary>
    public static RowData? OutfitOf(RowData action, string age, string sex) =>
        action.List("model_id").Select(ByModelId).FirstOrDefault(outfit => outfit?.Fits(age, sex) == true);

    /// <summary>
    /// The props of an action row. A list is filtered by age and sex; a single id is not. An unknown id yields null.
    /// </summary>
    public static List<RowData?> PropsOf(RowData action, string age, string sex)
    {
        var props = action.List("prop_id").Select(id => Tables.Row("HotelAIProp", id)).ToList();
        return props.Count > 1 ? props.FindAll(prop => prop?.Fits(age, sex) == true) : props;
    }
}
