using Quarnel.Engine;

namespace Tutorial;

/// <summary>Gives the figures below it the same clothing colors in every story picture and portrait.</summary>
public class PlayerColors : Component
{
    const int Seed = 1;

    protected override void Awake()
    {
        foreach (var body in Object.GetAllBelow<Figure>(includeInactive: true)) body.Number = Seed;
    }
}

/// <summary>Of its children, which are named after the heads, shows the one that the player has chosen.</summary>
public sealed class PlayerFigure : PlayerColors
{
    protected override void Awake()
    {
        base.Awake();
        foreach (var figure in Transform.Children) figure.Object.SetActive(figure.Name == Player.PlayrHeadId);
    }
}
