using Quarnel.Rules;

namespace Quarnel;

public enum GiftBoxLock { Unlocked = -1, Unavailable, Ad, Diamonds }

/// <summary>The recipe of a gift box, and how the player gets it.</summary>
public sealed record GiftBoxRecipe(ProductInformationPage Recipe)
{
    /// <summary>The area id that marks gift boxes in the recipe table.</summary>
    const string Area = "1008";

    public int UnlockPrice => Recipe.Row.Int("diamond");

    /// <summary>A gift box needs no facility, so its work is its duration.</summary>
    public int needTime => Recipe.productivityVal;

    public GiftBoxLock unLockType =>
        Recipe.Row.Int("roulette_get") == 1 || Player.MaterialGet.Contains(Recipe.Id) ? GiftBoxLock.Unlocked
        : UnlockPrice > 0 ? GiftBoxLock.Diamonds
        : Recipe.Row.Int("need_ad_count") > 0 ? GiftBoxLock.Ad
        : GiftBoxLock.Unavailable;

    public static GiftBoxRecipe[] All() => [.. ProductInformationPage.OfArea(Area).Select(recipe => new GiftBoxRecipe(recipe))];
}
