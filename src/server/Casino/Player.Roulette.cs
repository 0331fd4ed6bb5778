namespace Quarnel.Server;

sealed partial class Player
{
    public RouletteBets Roulette { get; set; } = new();

    /// <summary>Refunds the stakes of a round that a server restart interrupted.</summary>
    void RefundStakes()
    {
        Gold = Math.Min(MaxGoods, Gold + Roulette.Stakes.Values.Sum());
        Roulette.Stakes.Clear();
    }
}
