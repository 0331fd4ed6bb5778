namespace Quarnel;

// Messages from the production queue to the tutorial.
public static partial class Msg
{
    /// <summary>[0] when a recipe is picked up, [1, bool isOnQueue] when it is dropped, [3] when it has started.</summary>
    public const string TutorialDragItem = "Msg_TutorialDragItem";

    /// <summary>The player has tapped finished goods. The game does not listen to it.</summary>
    public const string TutorialGainProduce = "Msg_TutorialGainProduce";
}
