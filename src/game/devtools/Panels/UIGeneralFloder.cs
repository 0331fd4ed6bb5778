using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A facility model that can be placed, and the level that it stands for.</summary>
public sealed record EditorChoice(RowData Model, int ItemId)
{
    /// <summary>Null for a model that is no facility, which a layout cannot hold.</summary>
    public static EditorChoice? Of(Template template) =>
        GlobalDataManater.Tables.Rows("Model", "model", template.Name) is [var model, ..]
        && GlobalDataManater.Tables.Rows("SceneAreaItemLvModel", "model_id", model.id) is [var level, ..]
            ? new(model, level.Int("item_id"))
            : null;
}

/// <summary>The model picker: a list of model folders beside the models of the chosen one.</summary>
public sealed class UIGeneralFloder : Component
{
    public RectTransform topListParent = null!, itemList = null!;

    List<EditorChoice> choices = [];
    string unfolded = "";

    /// <summary>Raised when the pointer goes down on a model.</summary>
    public Action<EditorChoice>? Taken { get; set; }

    public void Add(EditorChoice choice) => CreateModelEntries([.. choices, choice]);

    protected override void Start()
    {
        SetCreateTopFloder();
        if (choices.Count == 0 && ReadResources.ReadGeneralFloder("") is [var first, ..]) ListModels(first);
    }

    void SetCreateTopFloder()
    {
        var folders = ReadResources.ReadGeneralFloder("").SelectMany(folder => folder == unfolded
            ? [folder, .. ReadResources.ReadGeneralFloder(folder).Select(inner => $"{folder}/{inner}")]
            : new[] { folder });
        topListParent.ShowRows(folders,
            (ItemAction entry, string path) => entry.Show(path, path == unfolded, ListModels, ToggleFolder), "item_01");
    }

    void ToggleFolder(string path)
    {
        unfolded = path == unfolded ? "" : path;
        SetCreateTopFloder();
    }

    void ListModels(string path) =>
        CreateModelEntries([.. ReadResources.ReadFiles(path).Select(EditorChoice.Of).OfType<EditorChoice>()]);

    void CreateModelEntries(List<EditorChoice> models)
    {
        if (models.Count == 0) return;
        choices = models;
        itemList.ShowRows(choices, (ModelEntry entry, EditorChoice choice) => entry.Show(choice, () => Taken?.Invoke(choice)));
    }
}

/// <summary>A folder of the model picker.</summary>
public sealed class ItemAction : Component
{
    public Button floderBtn = null!, switchBtn = null!;

    public void Show(string path, bool isUnfolded, Action<string> onList, Action<string> onSwitch)
    {
        floderBtn.Get<Label>()!.Text = path;
        floderBtn.Clicked = () => onList(path);
        switchBtn.Get<Label>()!.Text = isUnfolded ? "-" : "+";
        switchBtn.Clicked = () => onSwitch(path);
        switchBtn.Object.SetActive(!path.Contains('/') && ReadResources.ReadGeneralFloder(path).Length > 0);
    }
}

/// <summary>A model of the picker. It takes the drag, so that the list does not scroll while the model is carried away.</summary>
public sealed class ModelEntry : Component, IPointerDown, IDrag
{
    public Image picture = null!;
    public Label nameText = null!;

    Action? taken;

    public void Show(EditorChoice choice, Action onTaken)
    {
        taken = onTaken;
        Object.Name = nameText.Text = choice.Model.Text("model");
        picture.ShowSprite(choice.Model.Text("icon"));
    }

    public void OnPointerDown(Pointer pointer) => taken?.Invoke();

    public void OnDrag(Pointer pointer) { }
}
