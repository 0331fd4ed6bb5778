namespace Quarnel.Game.Tests;

static class CardSteps
{
    public static void OpenCardView(this GameFixture game)
    {
        if (!game.Shown("CardButton")) game.Tap("FunctionSelect", wait: 0.6f);
        game.Tap("CardButton");
    }

    /// <summary>Skips the reveal of an opened box and closes its page.</summary>
    public static void SkipBoxReveal(this GameFixture game)
    {
        game.Tap("QuickenMask");
        game.Tap("QuickenMask", wait: 2);
    }
}
