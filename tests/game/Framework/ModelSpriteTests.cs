/*
 * Ties the content tables to the sprites: the names in the icon and staff columns must lead to a
 * ModelSprite whose snapshot has a model in view. The game is started first because AssetManager
 * is reached through its static Instance.
 */
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules.Generation;

namespace Quarnel.Game.Tests;

public sealed class ModelSpriteTests
{
    [Fact]
    public void Every_facility_area_and_person_has_a_sprite_that_shows_its_models()
    {
        using var game = GameFixture.Start();
        var tables = GameTables.Load(GameTables.FindContent());
        (string Table, string Column)[] cells =
        [
            ("Model", "icon"), ("SceneArea", "icon"), ("SceneArea", "icon_building"), ("SceneArea", "staff_icon"),
            ("StaffList", "staff_name"),
        ];
        // Except drops blank cells and, being a set operation, repeated names as well.
        var names = cells.SelectMany(cell => tables.Rows(cell.Table).Select(row => row.GetValue(cell.Column))).Except([""]);

        Assert.All(names, name =>
        {
            var sprite = Assert.IsType<ModelSprite>(AssetManager.Instance.Find<Sprite>(name));
            Assert.True(sprite.Shoot(ShowsSomething), $"{name} is empty");
        });
        var portraits = tables.Rows("StaffList").Select(person => person.GetValue("staff_name")).ToList();
        // Distinct keeps the order, so this fails as soon as two people share a portrait.
        Assert.Equal(portraits.Distinct(), portraits);
    }

    /// <summary>
    /// A model outside the visible bounds counts as missing, since the picture would be empty.
    /// </summary>
    static bool ShowsSomething(Snapshot snapshot) => snapshot.Object.GetAllBelow<Renderer>()
        .Any(renderer => renderer.Bounds.Intersects(snapshot.Stage.VisibleBounds));
}
