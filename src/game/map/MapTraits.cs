using System.Numerics;

namespace Quarnel;

/// <summary>
/// What sets the maps apart for the code: where a scene keeps things, and which regions work in a way of their own.
/// </summary>
sealed record MapTraits
{
    static readonly Dictionary<string, MapTraits> maps = new()
    {
        ["1"] = new()
        {
            Shift = new(ModelConfig.Map1XShift, 0, ModelConfig.Map1ZShift),
            Roofs = ModelConfig.Map1RoofPath,
            BuildSites = ModelConfig.Map1RoofPath,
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
            BuildSites = ModelConfig.Map2RoofPath,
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
            BuildSites = ModelConfig.Map3RoofPath,
        },
        ["4"] = new() { Shift = new(ModelConfig.Map4XShift, 0, ModelConfig.Map4ZShift), BuildSites = ModelConfig.Map4RoofPath },
        ["5"] = new() { Shift = new(ModelConfig.Map5XShift, 0, ModelConfig.Map5ZShift), BuildSites = ModelConfig.Map5RoofPath },
        ["101"] = new()
        {
            Shift = new(ModelConfig.Map101XShift, 0, ModelConfig.Map101ZShift),
            Roofs = ModelConfig.Map101RoofPath,
        },
    };

    static readonly MapTraits none = new();

    public static MapTraits Current => Of(GlobalDataManater.Instance.m_mapId);

    public static MapTraits Of(string mapId) => maps.GetValueOrDefault(mapId, none);

    /// <summary>How far the layout lies off the places in the world.</summary>
    public Vector3 Shift { get; private init; }

    /// <summary>The path of what shows the states of regions, below "AllItem"; "" for none.</summary>
    public string Roofs { get; private init; } = "";

    /// <summary>The same for the marks of building sites alone.</summary>
    public string BuildSites { get; private init; } = "";

    /// <summary>Its rooms show that they are dirty, and have art that appears when they open.</summary>
    public bool HasRoomArt { get; private init; }

    /// <summary>The area that sells what is made in the <see cref="OrderArea"/>; both rise together.</summary>
    public string SellingArea { get; private init; } = "";

    public string OrderArea { get; private init; } = "";

    /// <summary>What the names of the materials for the walls of the order area begin with.</summary>
    public string OrderWalls { get; private init; } = "";

    /// <summary>What sells drinks in the order area; its money waits for the player.</summary>
    public string DrinksMachine { get; private init; } = "";

    /// <summary>The area that the money of the drinks machine is asked for with.</summary>
    public string DrinksArea { get; private init; } = "";
}
