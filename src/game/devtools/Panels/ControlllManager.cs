using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The layout editor's controller: opens and saves maps, and switches between the item mode and the grid mode.</summary>
public sealed class ControlllManager : Component
{
    const int Noon = 12;

    public LayoutEditor itemManager = null!;
    public DrawMeshMain drawMeshMain = null!;
    public UIEdit editPanel = null!;
    public UIDrawMesh drawMesh = null!;
    public UIGeneralFloder generalFloder = null!;
    public EditorCamera mCamera = null!;
    public EditorItems items = null!;
    public GridFileWindow gridFileWindow = null!;
    public Transform allItem = null!;

    SceneObject? scenery;

    string MapName => editPanel.inputMapName.Text;

    /// <summary>Replaces the current scene with the editor.</summary>
    public static void Open(string mapId)
    {
        World.Current.Service<FirstMap>().Id = mapId;
        World.Current.Scenes.Load("LayoutEditor");
    }

    public void BtnListener(BtnName btnName, CallBack<BtnName> callBack)
    {
        LogUtil_qbt.LogInfo("BtnListener:" + btnName);
        drawMesh.CopyInputsTo(drawMeshMain);
        switch (btnName)
        {
            case BtnName.Btn_edit: SetMode(showsItemList: !generalFloder.Object.ActiveSelf, showsGrid: false); break;
            case BtnName.Btn_editmap: SetMode(showsItemList: false, showsGrid: !drawMesh.Object.ActiveSelf); break;
            case BtnName.Btn_save: itemManager.SaveMapItemData(MapName); break;
            case BtnName.Btn_load: LocalDialog.GetOpenFileName(editPanel.Transform.Parent!, "Map*.json", Load); break;
            case BtnName.Btn_creat: drawMeshMain.CreationMesh(0, 0); break;
            case BtnName.Btn_delete: drawMeshMain.DestroyAll(); break;
            case BtnName.Btn_addRegion: drawMesh.AddRegion(); break;
            case BtnName.Btn_saveRegion: drawMeshMain.SaveRegion(); break;
            case BtnName.Btn_cancelSelect: drawMeshMain.CancelSelect(); break;
            case BtnName.Btn_getmodel: GetModel(editPanel.inputID.Text); break;
        }
        drawMesh.CreatRegionInfo(drawMeshMain, items.All);
        callBack(btnName);
    }

    /// <summary>Adds the model of a facility level to the item list.</summary>
    public void GetModel(string itemID)
    {
        var modelId = MapTables.Level(itemID.ToInt()).Int("model_id");
        LogUtil_qbt.LogInfo("提取出的ID : " + modelId);
        if (MapTables.Model(modelId) is not { } model) return;
        generalFloder.Add(new EditorChoice(model, itemID.ToInt()));
        SetMode(showsItemList: true, showsGrid: false);
    }

    protected override void Start()
    {
        World.Service<DrawList>().Light = DayLight.At(Noon);
        generalFloder.Taken = itemManager.TakeInHand;
        foreach (var key in Enum.GetValues<BtnType>()) ButtonManager.AddListener(key, Listener);
        StageFolder.AddMissingLayouts();
        Load(StageFolder.PathOf("Map" + World.Service<FirstMap>().Id));
        SetMode(showsItemList: false, showsGrid: false);
    }

    protected override void OnDestroy()
    {
        foreach (var key in Enum.GetValues<BtnType>()) ButtonManager.RemoveListener(key, Listener);
    }

    CallBack<BtnName, CallBack<BtnName>> Listener => BtnListener;

    void SetMode(bool showsItemList, bool showsGrid)
    {
        generalFloder.Object.SetActive(showsItemList);
        drawMesh.Object.SetActive(showsGrid);
        drawMeshMain.SetShown(showsGrid);
        itemManager.ResetSelectModel();
        itemManager.Enabled = !showsGrid;
    }

    /// <summary>The scene is cleared only after the file has been read.</summary>
    void Load(string path)
    {
        if (StageFolder.TryRead(path, FileSystemManager.GetInstance().GetMapData) is not { } layout) return;
        var mapId = editPanel.inputMapName.Text = Path.GetFileNameWithoutExtension(path)["Map".Length..];
        itemManager.ResetSelectModel();
        drawMeshMain.Show(mapId, layout);
        items.Show(layout);
        drawMesh.LoadRegionInfo(mapId);
        drawMesh.CreatRegionInfo(drawMeshMain, items.All);
        scenery?.Destroy();
        scenery = SceneryOf(mapId)?.Create(allItem);
        scenery?.Transform.LocalPosition = default;
        if (scenery != null) ShowRoomsOpen(scenery.Transform);
        if (items.All.FirstOrDefault() is { } first) mCamera.LookAt(first.Transform.Position);
    }

    /// <summary>The map is the last child of a level's "AllItem".</summary>
    static Template? SceneryOf(string mapId) => AssetManager.Instance.Find<Template>("Level" + mapId)?.Children
        .FirstOrDefault(child => child.Name == "AllItem")?.Children.LastOrDefault();

    /// <summary>Hides the building sites, which would cover the furniture.</summary>
    static void ShowRoomsOpen(Transform part)
    {
        if (part.Name.Contains('|')) part.Object.SetActive(false);
        else foreach (var child in part.Children) ShowRoomsOpen(child);
    }

    sealed class FirstMap
    {
        public string Id { get; set; } = "1";
    }
}
