namespace Quarnel;

// Messages from the card windows.
public static partial class Msg
{
    /// <summary>The card page or the card view has opened during the tutorial.</summary>
    public const string TutorialOpenCardPage = "Msg_TutorialOpenCardPage";

    /// <summary>The player goes from the cards to the shop's card boxes.</summary>
    public const string TutorialOpenCardShop = "Msg_TutorialOpenCardShop";
}
