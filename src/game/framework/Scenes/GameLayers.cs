/*
 * Names engine layers by number, from a fixed table whose order decides the numbers.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The venue's layers, used for camera culling and to filter raycasts.</summary>
static class GameLayers
{
    /// <summary>
    /// The index plus 8 is the layer: "Model" is 8, "AreaMark" 25. A name inserted earlier shifts
    /// those after it.
    /// </summary>
    static readonly string[] names =
    [
        "Model", "Region", "Outdoor", "NeedBuy", "Point", "Mesh", "AirWall", "AirWallInorgeRole", "CarAndBoat", "ServerButton",
        "Welcome", "ProductOrder", "ProductEnergyBall", "ProductDropMoney", "SmallGame", "DreamHouse_bg",
        "DreamHouse_needle", "AreaMark",
    ];

    public static void SetNames()
    {
        Layers.SetName(4, "Water");
        for (var i = 0; i < names.Length; i++) Layers.SetName(8 + i, names[i]);
    }
}
