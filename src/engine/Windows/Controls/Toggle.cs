namespace Quarnel.Engine;

/// <summary>
/// A switch, or a tab among others. What stands in it under the names "On" and "Off" is seen only then; its own face can have
/// another skin while it is on.
/// </summary>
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
            if (!IsWorking) return;
            Group?.Follow(this);
            Changed?.Invoke(isOn);
        }
    }

    /// <summary>The face while it is on.</summary>
    public Skin? OnSkin { get; set; }

    public Action<bool>? Changed { get; set; }

    /// <summary>The group above, in which only one is on.</summary>
    public ToggleGroup? Group => Object.GetAbove<ToggleGroup>();

    /// <summary>Changes the switch without telling anyone.</summary>
    public void Set(bool on)
    {
        isOn = on;
        Show();
    }

    protected override void OnClick()
    {
        if (!isOn || Group is null or { AllowsNone: true }) IsOn = !isOn;
    }

    protected override void Awake()
    {
        (offSkin, knowsOffSkin) = (Object.Get<Image>()?.Skin, true);
        Show();
    }

    void Show()
    {
        Transform.Find("On")?.Object.SetActive(isOn);
        Transform.Find("Off")?.Object.SetActive(!isOn);
        if (OnSkin != null && knowsOffSkin && Object.Get<Image>() is { } face) face.Skin = isOn ? OnSkin : offSkin;
    }
}

/// <summary>Switches below this one, of which one is on at a time.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>A tap on the one that is on switches it off.</summary>
    public bool AllowsNone { get; set; }

    /// <summary>The one that is on.</summary>
    public Toggle? Chosen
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
        foreach (var other in Object.GetAllBelow<Toggle>(includeInactive: true))
            if (other != changed)
                other.IsOn = false;
    }
}
