namespace Quarnel.Server;

/// <summary>The cash that the player lacked for a purchase at the time of asking.</summary>
sealed record Quote(string For, long Cash);
