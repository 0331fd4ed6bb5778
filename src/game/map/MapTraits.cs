using System.Numerics;

namespace Quarnel;

/// <summary>Per-map constants: scene paths, and the regions that have special behaviour.</summary>
public sealed record MapTraits
{
    static readonly Dictionary<string, MapTraits> maps = new()
    {
        ["1"] = new()
        {
            Shift = new(ModelConfig.Map1XShift, 0, ModelConfig.Map1ZShift),
            Roofs = ModelConfig.Map1RoofPath,
            HasRoomArt = true,
            SellingArea = "restaurant",
            OrderArea = "kitchen",
            OrderWalls = "VQ_G_xinchufang0",
            DrinksMachine = "VQ1_G_yinliaoji",
            DrinksArea = "1014",
        },
        ["2"] = new()
        {
            Shift = new(ModelConfig.Map2XShift, 0, ModelConfig.Map2ZShift),
            Roofs = ModelConfig.Map2RoofPath,
            HasRoomArt = true,
            SellingArea = "local_store",
            OrderArea = "shop",
            OrderWalls = "VQ2_LST_fangzineijing0",
            DrinksMachine = "ShopFridge",
            DrinksArea = "2037",
        },
        ["3"] = new()
        {
            Shift = new(ModelConfig.Map3XShift, 0, ModelConfig.Map3ZShift),
            Roofs = ModelConfig.Map3RoofPath,
            SellingArea = "bar",
        },
        ["4"] = Furnished(ModelConfig.Map4RoofPath, ModelConfig.Map4XShift, ModelConfig.Map4ZShift),
        ["5"] = Furnished(ModelConfig.Map5RoofPath, ModelConfig.Map5XShift, ModelConfig.Map5ZShift),
        ["101"] = Furnished(ModelConfig.Map101RoofPath, ModelConfig.Map101XShift, ModelConfig.Map101ZShift),
        ["102"] = Furnished(ModelConfig.Map102RoofPath, shiftX: 0, shiftZ: 0),
    };

    static readonly MapTraits none = new();

    public static MapTraits Current => Of(Player.m_mapId);

    public static MapTraits Of(string mapId) => maps.GetValueOrDefault(mapId, none);

    /// <summary>The offset of layout coordinates from world coordinates.</summary>
    public Vector3 Shift { get; private init; }

    /// <summary>The path under "AllItem" of the building sites and other objects that show region states; "" for none.</summary>
    public string Roofs { get; private init; } = "";

    /// <summary>Whether rooms have art for the dirty and the open state.</summary>
    public bool HasRoomArt { get; private init; }

    /// <summary>The area that sells the goods of the <see cref="OrderArea"/>; both are upgraded together.</summary>
    public string SellingArea { get; private init; } = "";

    public string OrderArea { get; private init; } = "";

    /// <summary>The name prefix of the order area's wall materials.</summary>
    public string OrderWalls { get; private init; } = "";

    /// <summary>The model kind of the drinks machine in the order area.</summary>
    public string DrinksMachine { get; private init; } = "";

    /// <summary>The area id sent with the request for the drinks machine's money.</summary>
    public string DrinksArea { get; private init; } = "";

    /// <summary>A map that has room art but no production area.</summary>
    static MapTraits Furnished(string roofs, float shiftX, float shiftZ) =>
        new() { Shift = new(shiftX, 0, shiftZ), Roofs = roofs, HasRoomArt = true };
}
