namespace Quarnel;

/// <summary>An event of a main task, for <see cref="UITaskPanel"/> and <see cref="Notification"/>.</summary>
/// <param name="id">The id of a condition.</param>
public sealed record TaskEventArgs(string taskID, string id = "", int amount = 0, int coin = 0);
