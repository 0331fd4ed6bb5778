namespace Quarnel.Game.Tests;

static class CasinoSetup
{
    /// <summary>A start on a day on which the casino is open.</summary>
    public static GameOptions DuringActivity => new() { Date = new DateTime(2026, 6, 11, 12, 0, 0) };
}
