using Manager;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

/// <summary>Looks up the regions and facilities of the map in play.</summary>
static class VenueQueries
{
    extension(GameFixture game)
    {
        public ModelManager Venue => ModelManager.Instance;

        public MapDetails Layout => DataManager.Instance.MapDetails;

        /// <summary>An object by its exact path below "AllItem", shown or not.</summary>
        public SceneObject? VenueObject(string path) => game.Venue.AllModel.Transform.Find(path)?.Object;

        /// <summary>An object that shows the state of a region on map 1.</summary>
        public SceneObject? Roofs(string name) => game.VenueObject("VQ1_dizuo/VQ1_wuding/" + name);

        /// <summary>The shown facilities of a region.</summary>
        public Model[] Models(string region) =>
            [.. game.Venue.EquipParent.Object.GetAllBelow<Model>()
                .Where(model => model.RegionName == region && !model.Object.IsDestroyed)];

        public IEnumerable<string> Kinds(string region) => game.Models(region).Select(model => model.Kind).Distinct().Order();

        /// <summary>The layout's entry for a facility of that kind.</summary>
        public ItemDetails Item(string region, string kind) => game.Layout.MapItemDetails[region]
            .First(item => ExcelDataHelper.Instance.GetValue("Model", item.ModelType.ToString(), "model").StartsWith(kind));
    }
}
