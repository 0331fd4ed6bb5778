namespace Quarnel.Engine;

/// <summary>
/// Selects one option from a list that opens on a tap. The child "Value" shows the selection and the child "List" is the popup.
/// The popup's "Item", which has a button and a label, is copied for each option.
/// </summary>
public sealed class Dropdown : Button, IUpdate
{
    readonly List<string> options = [];
    readonly List<SceneObject> items = [];
    SceneObject? list, item;
    int value;

    public IReadOnlyList<string> Options => options;

    /// <summary>The index of the selected option.</summary>
    public int Value
    {
        get => value;
        set
        {
            var chosen = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (this.value == chosen) return;
            this.value = chosen;
            Show();
            Changed?.Invoke(chosen);
        }
    }

    public string Text => value < options.Count ? options[value] : "";

    public Action<int>? Changed { get; set; }

    public bool IsOpen => list is { ActiveSelf: true };

    public void SetOptions(IEnumerable<string> texts)
    {
        options.Clear();
        options.AddRange(texts);
        value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
        Show();
    }

    protected override void OnClick()
    {
        if (IsOpen) Close();
        else Open();
    }

    public void Open()
    {
        if (list == null || item == null) return;
        Close();
        World.Service<Pointers>().Selected = Object;
        list.SetActive(true);
        list.GetOrAdd<Canvas>().Order = Object.GetAbove<Canvas>()!.Order + 1;
        for (var i = 0; i < options.Count; i++)
        {
            var choice = i;
            var row = item.Copy(item.Transform.Parent);
            row.GetBelow<Label>(includeInactive: true)!.Text = options[i];
            row.GetBelow<Button>(includeInactive: true)!.Clicked = () =>
            {
                Value = choice;
                Close();
            };
            row.SetActive(true);
            items.Add(row);
        }
    }

    public void Close()
    {
        foreach (var row in items) row.Destroy();
        items.Clear();
        list?.SetActive(false);
    }

    /// <summary>A tap on anything else closes the list.</summary>
    public void Update()
    {
        if (IsOpen && World.Service<Pointers>().Selected?.Transform.IsBelow(Transform) != true) Close();
    }

    protected override void Awake()
    {
        list = Transform.Find("List")?.Object;
        item = list?.Transform.FindDeep("Item")?.Object;
        item?.SetActive(false);
        list?.SetActive(false);
        Show();
    }

    void Show()
    {
        if (Transform.Find("Value")?.Object.Get<Label>() is { } label) label.Text = Text;
    }
}
