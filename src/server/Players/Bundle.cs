namespace Quarnel.Server;

/// <summary>A price or a reward.</summary>
sealed record Bundle
{
    public static readonly Bundle Nothing = new();

    /// <summary>Cash of the map that pays or receives the bundle.</summary>
    public long Cash { get; init; }

    public long Diamonds { get; init; }
    public long Gold { get; init; }
    public int Energy { get; init; }
    public IEnumerable<(int Id, int Count)> Materials { get; init; } = [];

    /// <summary>Card fragments and card props.</summary>
    public IEnumerable<(int Id, int Count)> CardItems { get; init; } = [];

    public int Manager { get; init; }
}
