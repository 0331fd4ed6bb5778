using Quarnel.Engine;

namespace Tutorial;

/// <summary>Of its children, which are named after the heads, shows the one that the player has chosen.</summary>
public sealed class PlayerFigure : Component
{
    protected override void Awake()
    {
        foreach (var figure in Transform.Children) figure.Object.SetActive(figure.Name == Player.PlayrHeadId);
    }
}
