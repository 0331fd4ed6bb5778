namespace Quarnel;

/// <summary>Carries a wanted product from the order window to the queue panel, which clears it when it is destroyed.</summary>
public sealed class OrderJumpToManufacture
{
    public string productId { get; set; } = "";

    public bool isJumpTo => productId != "";

    public void Initialize() => productId = "";
}
