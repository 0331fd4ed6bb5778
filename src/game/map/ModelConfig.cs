namespace Quarnel;

/// <summary>Names and offsets shared by the code and the scenes.</summary>
public static class ModelConfig
{
    public const string UserLaunguage = "Chinese", DescLaunguage = "Chinese_Desc";

    // Tags.
    public const string
        EditorTagModel = "Model", EditorTagMapGrid = "Map", EditorTagMovePoint = "MovePoint", EditorTagDrawMesh = "Mesh",
        EditorTagRegion = "Region";

    // Direct children of "AllItem".
    public const string
        MapTypeSelect = "SelectParent", MapTypeEquip = "EquipParent", MapTypeMove = "MoveParent", MapTypeGrid = "GridParent",
        MapTypeMesh = "MeshParent";

    // Paths under "AllItem" of the objects that show regions as locked, under construction, dirty or closed.
    public const string
        Map1RoofPath = "VQ1_dizuo/VQ1_wuding/",
        Map2RoofPath = "VQ2_G_dizuo/VQ2_G_wuding/",
        Map3RoofPath = "VQDWY_G_dizuo/VQ101_G_wuding/",
        Map4RoofPath = "DC4_G_dizuo/DC4_G_wuding/",
        Map5RoofPath = "DC5_G_dizuo/DC5_G_wuding/",
        Map7RoofPath = "DC7_G_dizuo/DC7_G_wuding/",
        Map8RoofPath = "DC8_G_dizuo/DC8_G_wuding/",
        Map101RoofPath = "VQDWY_G_dizuo/VQ101_G_wuding/",
        Map102RoofPath = "Palace/Palace102_wuding/";

    // Offsets of layout coordinates from world coordinates.
    public const float
        Map1XShift = -90.38f, Map1ZShift = 266.3f,
        Map2XShift = 66.6f, Map2ZShift = 73.4f,
        Map3XShift = 75.7f, Map3ZShift = 123.4f,
        Map4XShift = 16.6f, Map4ZShift = -117.7f,
        Map5XShift = 65.2f, Map5ZShift = 79.7f,
        Map101XShift = 53, Map101ZShift = 34.2f;
}
