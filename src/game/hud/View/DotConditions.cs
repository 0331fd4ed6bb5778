/*
 * Answers, for the HUD button named in each attribute, whether there is a reason for a dot. The
 * conditions keep no state here and work from the player, map and tables at each call. StoreButton
 * has three separate conditions.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The red dots that follow from the player state alone.</summary>
static class DotConditions
{
    /// <summary>The row of "CardBox" that is paid with card props.</summary>
    const int PropBox = 2;

    /// <summary>
    /// True if a level above 0 and up to PassportLevel has no entry in PassportDataDic: at level 5
    /// with 1 to 4 entered, a row for 5 suffices.
    /// </summary>
    [HudDot("experienceLevelIcoBtn")]
    static bool IsTrafficPermitCanGet() => Tables.Rows("Level", "scene", Player.m_mapId).Select(row => row.Int("level"))
        .Any(level => level > 0 && level <= Player.PassportLevel && Player.PassportDataDic.All(claimed => claimed.l != level));

    [HudDot("Stars")]
    static bool HasStarReward() => StarLevels.Of(Player.m_mapId).Any(star => star.CanClaim(Map));

    /// <summary>
    /// Compares with null because index 0 is also a free truck.
    /// </summary>
    [HudDot("TrucksButton")]
    static bool TrucksIsRedRender() => new TruckFleet(Map).FindFreeTruchIndex != null && IsOrderMaterialMeet();

    static bool IsOrderMaterialMeet() =>
        Map.orderData.Select(OrderInfo.Of).Any(order => !order.isRefreshTime && order.isEnoughMaterial);

    [HudDot("StoreButton")]
    static bool ShopOnlineIsGet() => Player.onLineTimePrize.GetStateUpdate();

    [HudDot("StoreButton")]
    public static bool ShopGetCard() => Player.GetCardPropNum() >= Tables.Row("CardBox", PropBox).Int("card_item_count");

    [HudDot("StoreButton")]
    static bool HasSpecialAdAward() => Player.isAdDownloadState;

    [HudDot("dailyLogInBtn")]
    static bool CanSignIn() => HudButtons.CanSignIn;

    [HudDot("SettingButton")]
    public static bool HasNewMail() => Player.MailList.Exists(mail => mail.State == MailState.New || mail.HasOpenReward);
}
