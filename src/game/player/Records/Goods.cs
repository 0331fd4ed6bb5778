namespace Quarnel;

/// <summary>What the player holds of a material, and by how much that changed last.</summary>
public readonly record struct Goods(int LastChange, int Held);
