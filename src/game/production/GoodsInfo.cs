using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The values of the column "type" of "Material".</summary>
public enum GoodsKind { Unknown, Product, BuildingMaterial, GiftBox, RecipePages }

/// <summary>A material as the tables describe it, with the player's current stock.</summary>
public readonly record struct GoodsInfo(string Id)
{
    public GoodsInfo(int id) : this($"{id}") { }

    public GoodsKind Kind => (GoodsKind)Tables.Row("Material", Id).Int("type");

    /// <summary>The sale price of one unit.</summary>
    public int Price => Tables.Row("Material", Id).Int("price");

    public int Held => Stock.Held;

    public Goods Stock => Player.MaterialDic.GetValueOrDefault(Id);

    public string IconName => Facade("icon_normal");

    public Sprite? Icon => FindSprite(IconName);

    public string Name => NameOf(Facade("string"));

    public string Description => DescriptionOf(Facade("string"));

    /// <summary>Null if the material cannot be produced.</summary>
    public ProductInformationPage? Recipe => Tables.Rows("SceneProductRecipe", "product", Id) is [var row, ..] ? new(row) : null;

    string Facade(string column) => Tables.Row("MaterialFacade", Id).Text(column);
}

/// <summary>An amount of a material that something costs or pays.</summary>
public readonly record struct GoodsAmount(GoodsInfo Goods, int Count)
{
    public bool IsHeld => Goods.Held >= Count;

    public int Missing => Math.Max(0, Count - Goods.Held);

    /// <summary>Pairs a row's list of material ids with its list of counts.</summary>
    public static GoodsAmount[] Read(RowData? row, string ids, string counts) =>
        [.. row.Pairs(ids, counts).Where(pair => pair.Id != 0).Select(pair => new GoodsAmount(new(pair.Id), pair.Count))];
}
