using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Something that a layout can hold: a facility at one level, or a move point of one type.</summary>
/// <param name="ModelType">The row of "Model", or <see cref="ItemInfo.MovePoint"/> plus a point type.</param>
/// <param name="ItemId">The row of "SceneAreaItemLvModel"; 0 for a point.</param>
public sealed record EditorChoice(int ModelType, int ItemId = 0)
{
    public static IEnumerable<EditorChoice> Points =>
        Enum.GetValues<NPCPointType>().Where(type => type != NPCPointType.Null).Select(type => OfPoint((int)type));

    public bool IsPoint => ModelType >= ItemInfo.MovePoint;

    public string Name =>
        IsPoint ? $"{(NPCPointType)PointType}"
        : DataManager.Instance.GetModelName(ModelType) is not "" and var name ? name
        : Format.Text("editorUnnamed");

    public string TemplateName => IsPoint ? "move_point" : MapTables.Model(ModelType).Text("model");

    public string Icon => IsPoint ? "editor_pin" : MapTables.Model(ModelType).Text("icon");

    /// <summary>A different color for each type of point.</summary>
    public Color Tint => IsPoint ? Color.Mix(DrawMeshMain.CreateColor(PointType), Color.White, 0.25f) : Color.White;

    int PointType => ModelType - ItemInfo.MovePoint;

    public static EditorChoice Of(Model item) => new(item.ModelType, item.ItemID);

    public static EditorChoice OfPoint(int pointType) => new(ItemInfo.MovePoint + pointType);

    /// <summary>Null if there is no such item or it has no model.</summary>
    public static EditorChoice? OfItem(int itemId) =>
        MapTables.Level(itemId).Int("model_id") is > 0 and var modelType ? new(modelType, itemId) : null;

    /// <summary>The first level that has this model; null for a model that is no facility.</summary>
    public static EditorChoice? OfTemplate(string name) =>
        Tables.Rows("Model", "model", name) is [var model, ..]
        && Tables.Rows("SceneAreaItemLvModel", "model_id", model.id) is [var level, ..]
            ? OfItem(level.Int("item_id"))
            : null;

    /// <summary>Null for a point and for a facility at its last level.</summary>
    public static EditorChoice? NextLevelOf(Model item) =>
        Of(item).IsPoint ? null : OfItem(MapTables.Level(item.ModelKeyID, item.ModelLevel + 1).Int("item_id"));
}
