namespace Quarnel;

/// <summary>Stands in for the store's rating prompt. It only closes.</summary>
public sealed class RatingDialog : Window;
