using Quarnel.Engine;

namespace Quarnel;

/// <summary>The model picker: the model folders that hold facilities, beside the models of the chosen one.</summary>
public sealed class UIGeneralFloder : Component
{
    /// <summary>The move points have no model files, but are listed like a folder.</summary>
    const string PointsFolder = "points";

    public RectTransform topListParent = null!;
    public ScrollView itemView = null!;

    List<EditorChoice> choices = [];
    string chosen = "", unfolded = "";

    /// <summary>Raised when the pointer goes down on a model.</summary>
    public Action<EditorChoice>? Taken { get; set; }

    /// <summary>Puts a model at the top of the list.</summary>
    public void Add(EditorChoice choice) => CreateModelEntries([choice, .. choices.Except([choice])]);

    protected override void Awake() => FloderBtnListener(SubFolders("").FirstOrDefault(PointsFolder));

    static IEnumerable<EditorChoice> ChoicesIn(string path) => path == PointsFolder
        ? EditorChoice.Points
        : ReadResources.ReadFiles(path).Select(EditorChoice.OfTemplate).OfType<EditorChoice>();

    static IEnumerable<string> SubFolders(string path) => ReadResources.ReadGeneralFloder(path)
        .Select(name => path == "" ? name : $"{path}/{name}")
        .Where(folder => ChoicesIn(folder).Any() || SubFolders(folder).Any());

    void SetCreateTopFloder()
    {
        var folders = SubFolders("").SelectMany(folder => folder == unfolded ? SubFolders(folder).Prepend(folder) : [folder]);
        topListParent.ShowRows(folders.Append(PointsFolder), (ItemAction entry, string path) =>
        {
            var canUnfold = path != PointsFolder && !path.Contains('/') && SubFolders(path).Any();
            entry.Show(path, path == chosen, () => FloderBtnListener(path));
            entry.ShowSwitch(canUnfold, path == unfolded, () => SwitchBtnListener(path));
        }, "item_01");
    }

    void SwitchBtnListener(string path)
    {
        unfolded = path == unfolded ? "" : path;
        SetCreateTopFloder();
    }

    void FloderBtnListener(string path)
    {
        chosen = path;
        SetCreateTopFloder();
        CreateModelEntries([.. ChoicesIn(path)]);
    }

    void CreateModelEntries(List<EditorChoice> models)
    {
        if (models.Count == 0) return;
        choices = models;
        itemView.Content.ShowRows(choices,
            (ModelEntry entry, EditorChoice choice) => entry.Show(choice, () => Taken?.Invoke(choice)));
        itemView.Content.AnchoredPosition = default;
    }
}

/// <summary>A folder of the model picker.</summary>
public sealed class ItemAction : Component
{
    public Toggle floderBtn = null!;
    public Button switchBtn = null!;

    public void Show(string path, bool isChosen, Action onList)
    {
        Object.Name = floderBtn.Get<Label>()!.Text = path;
        floderBtn.Set(isChosen);
        floderBtn.Changed = _ => onList();
    }

    public void ShowSwitch(bool isShown, bool isUnfolded, Action onSwitch)
    {
        switchBtn.Object.SetActive(isShown);
        switchBtn.Get<Label>()!.Text = isUnfolded ? "-" : "+";
        switchBtn.Clicked = onSwitch;
    }
}

/// <summary>A model of the picker. It takes the drag, so that the list does not scroll while the model is carried away.</summary>
public sealed class ModelEntry : Component, IPointerDown, IDrag
{
    public Image picture = null!;
    public Label nameText = null!, idText = null!;

    Action? taken;

    public void Show(EditorChoice choice, Action onTaken)
    {
        taken = onTaken;
        Object.Name = choice.IsPoint ? choice.Name : choice.TemplateName;
        nameText.Text = choice.Name;
        idText.Text = $"{(choice.IsPoint ? choice.ModelType : choice.ItemId)}";
        picture.ShowSprite(choice.Icon);
        picture.Color = choice.Tint;
    }

    public void OnPointerDown(Pointer pointer) => taken?.Invoke();

    public void OnDrag(Pointer pointer) { }
}
