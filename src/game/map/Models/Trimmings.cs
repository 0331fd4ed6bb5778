using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Makes the levels between two looks of a facility visible: each adds one small object, such as a cushion or a plant.
/// "FacilityTrimming" says which objects, and <see cref="TrimmingSpots"/> where they go. They are part of the facility's
/// <see cref="Footprint"/>, so people walk around them.
/// </summary>
sealed class Trimmings(ModelManager venue)
{
    const string Table = "FacilityTrimming";
    const int DefaultRow = 1;

    /// <summary>A trimming on the floor is enlarged, or it would be lost beside the facility.</summary>
    const float FloorScale = 1.3f;

    readonly Dictionary<int, IReadOnlyList<TrimmingSpots.Spot>> spotsByModelType = [];
    readonly Surroundings surroundings = new(venue);

    /// <summary>
    /// Adds the trimmings of a facility's level to its newly created model; fewer if there is no room for them where it stands.
    /// </summary>
    public void AddTo(Model model)
    {
        var count = LevelsSinceNewLook(model);
        if (count == 0) return;
        var row = RowOf(model.Kind);
        if (!spotsByModelType.TryGetValue(model.ModelType, out var spots))
            spotsByModelType[model.ModelType] = spots = TrimmingSpots.Find(model.Object);
        var allowed = row.Int("floor") == 1 ? [.. spots.Where(spot => spot.IsOnFloor)] : spots;
        var chosen = TrimmingSpots.Choose(allowed, surroundings.RoomAround(model));
        foreach (var (name, spot) in row.List("trimmings").Zip(chosen).Take(count))
        {
            if (DataManager.Instance.Find<Template>(name) is not { } template) continue;
            var trimming = template.Instantiate(name, model.Transform);
            trimming.Transform.LocalPosition = spot.Position;
            if (spot.IsOnFloor) trimming.Transform.LocalScale = new Vector3(FloorScale);
        }
    }

    static int LevelsSinceNewLook(Model model) => Enumerable.Range(1, Math.Max(model.ModelLevel - 1, 0))
        .Count(level => MapTables.Level(model.ModelKeyID, level).Int("model_id") == model.ModelType);

    static RowData RowOf(string kind) =>
        Tables.Rows(Table).FirstOrDefault(row => row.List("models").Contains(kind)) ?? Tables.Row(Table, DefaultRow)!;
}
