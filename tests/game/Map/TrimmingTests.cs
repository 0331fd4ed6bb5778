using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class TrimmingTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(101)]
    [InlineData(102)]
    public void Every_level_of_every_facility_changes_its_look_or_adds_a_trimming_that_blocks_no_path(int map)
    {
        using var game = GameFixture.Start(
            player => player.Map(map).AllAreas(1), new GameOptions { Date = new(2026, 6, 11, 12, 0, 0) });
        var facilities = game.Venue.EquipParent.Object.GetAllBelow<Model>().DistinctBy(model => model.Kind).ToArray();
        Assert.NotEmpty(facilities);
        var faults = new List<string>();
        foreach (var facility in facilities)
        {
            var levels = Tables.Rows("SceneAreaItemLvModel", "list_id", facility.ModelKeyID);
            foreach (var look in levels.Where(level => level.Int("lv") > 0).GroupBy(level => level.Int("model_id")))
            {
                var models = look.Select(level => Create(facility, level)).ToArray();
                foreach (var (step, model) in models.Index())
                {
                    var count = model.GetAllBelow<NavIgnored>().Count();
                    if (count != step) faults.Add($"{model.Name} has {count} of {step} trimmings");
                }
                Assert.Equal(Footprint.Of(models[0]).Cells, Footprint.Of(models[^1]).Cells);
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        SceneObject Create(Model facility, RowData level) => game.Venue.CreatItem(new ItemInfo
        {
            ModelType = level.Int("model_id"),
            ModelKeyID = facility.ModelKeyID,
            ModelLevel = level.Int("lv"),
            StartPosition = LayoutText.Write(facility.StartPosition),
            StartRotation = LayoutText.Write(facility.StartRotation),
            StartScale = LayoutText.Write(facility.StartScale),
        }, doAnim: false, facility.RegionName, isLock: false, addMovePoint: false)!;
    }
}
