namespace Quarnel;

/// <summary>A level of the pass whose reward was received.</summary>
/// <param name="l">The level.</param>
/// <param name="s">1: received.</param>
public readonly record struct PassportData(int l, int s = 1);
