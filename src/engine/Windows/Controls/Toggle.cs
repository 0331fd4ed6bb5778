namespace Quarnel.Engine;

/// <summary>A switch or tab. The children "On" and "Off" are shown only in that state.</summary>
public sealed class Toggle : Button
{
    Skin? offSkin;
    bool isOn, knowsOffSkin;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            Show();
            if (!IsActiveAndEnabled) return;
            Group?.Follow(this);
            Changed?.Invoke(isOn);
        }
    }

    /// <summary>The skin while the toggle is on.</summary>
    public Skin? OnSkin { get; set; }

    public Action<bool>? Changed { get; set; }

    public ToggleGroup? Group => Object.GetAbove<ToggleGroup>();

    /// <summary>Sets the state, and switches off the rest of the group, without raising <see cref="Changed"/>.</summary>
    public void Set(bool on)
    {
        var isSwitchedOn = on && !isOn;
        isOn = on;
        Show();
        if (!isSwitchedOn || Group is not { } group) return;
        foreach (var other in group.Others(this)) other.Set(false);
    }

    protected override void OnClick()
    {
        if (!isOn || Group is null or { AllowsNone: true }) IsOn = !isOn;
    }

    protected override void Awake()
    {
        offSkin = Object.Get<Image>()?.Skin;
        knowsOffSkin = true;
        Show();
    }

    void Show()
    {
        Transform.Find("On")?.Object.SetActive(isOn);
        Transform.Find("Off")?.Object.SetActive(!isOn);
        if (OnSkin != null && knowsOffSkin && Object.Get<Image>() is { } image) image.Skin = isOn ? OnSkin : offSkin;
    }
}

/// <summary>Keeps at most one of the toggles below it on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether tapping the active toggle switches it off.</summary>
    public bool AllowsNone { get; set; }

    /// <summary>The toggle that is on, or null.</summary>
    public Toggle? Selected
    {
        get
        {
            foreach (var toggle in Object.GetAllBelow<Toggle>())
                if (toggle.IsOn)
                    return toggle;
            return null;
        }
    }

    internal void Follow(Toggle changed)
    {
        if (!changed.IsOn) return;
        foreach (var other in Others(changed)) other.IsOn = false;
    }

    internal IEnumerable<Toggle> Others(Toggle member) =>
        Object.GetAllBelow<Toggle>(includeInactive: true).Where(other => other != member);
}
