namespace Quarnel.Engine;

/// <summary>What a player can use: buttons, switches, sliders, text fields.</summary>
public abstract class Control : Component
{
    /// <summary>Whether it can be used, as far as it is up to itself.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether it can be used now: switched on, and so is every group that it stands in.</summary>
    public bool IsUsable
    {
        get
        {
            if (!Interactable || !IsWorking) return false;
            for (var at = Transform; at != null; at = at.Parent)
                if (at is RectTransform { Fade.Interactable: false })
                    return false;
            return true;
        }
    }

    public RectTransform Rect => (RectTransform)Transform;
}
