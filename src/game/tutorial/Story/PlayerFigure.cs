using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Of its children, which are named after the heads, shows the one that the player has chosen.</summary>
public sealed class PlayerFigure : Component
{
    /// <summary>A fixed seed, so that the clothes have the same colors in every picture.</summary>
    const int Look = 1;

    protected override void Awake()
    {
        foreach (var body in Object.GetAllBelow<Figure>(includeInactive: true)) body.Number = Look;
        foreach (var figure in Transform.Children) figure.Object.SetActive(figure.Name == GlobalDataManater.Instance.PlayrHeadId);
    }
}
