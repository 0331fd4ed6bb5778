namespace Quarnel;

/// <summary>A pass level whose reward has been claimed.</summary>
/// <param name="l">The level.</param>
/// <param name="s">The state; 1 means claimed.</param>
public readonly record struct PassportData(int l, int s = 1);
