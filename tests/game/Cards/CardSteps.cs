namespace Quarnel.Game.Tests;

static class CardSteps
{
    /// <summary>Skips the reveal of an opened box and closes its page.</summary>
    public static void SkipBoxReveal(this GameFixture game)
    {
        game.Tap("QuickenMask");
        game.Tap("QuickenMask", wait: 2);
    }
}
