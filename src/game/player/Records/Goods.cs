namespace Quarnel;

/// <summary>The stock of a material and its most recent change.</summary>
public readonly record struct Goods(int LastChange, int Held);
