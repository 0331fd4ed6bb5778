/*
 * Keeps the refusal reasons as string constants whose values, not names, are the contract: they go
 * over the wire and find the text in StringTips, so changing a value means changing the client and
 * the table with it.
 */
namespace Quarnel.Rules;

/// <summary>The reason codes with which the server refuses a request. The StringTips table has a text for each.</summary>
public static class Refusal
{
    public const string TaskNotFinish = "TASK_NOT_FINISH";
    public const string TaskHaveOver = "TASK_HAVE_OVER";
    public const string BadRequest = "BAD_REQUEST";
    public const string NotFound = "NOT_FOUND";
    public const string NotReady = "NOT_READY";
    public const string AlreadyDone = "ALREADY_DONE";
    /// <summary>
    /// FacilityRequests throws the refusal of this name when no row exists for the next level.
    /// </summary>
    public const string LimitReached = "LIMIT_REACHED";
    public const string ServerOff = "SERVER_OFF";
    public const string CashShort = "CASH_SHORT";
    public const string DiamondShort = "DIAMOND_SHORT";
    public const string GoldShort = "GOLD_SHORT";
    public const string MaterialShort = "MATERIAL_SHORT";
    public const string CardShort = "CARD_SHORT";
    public const string ElectricityShort = "ELECTRICITY_SHORT";
    /// <summary>
    /// MapRequests throws the refusal of this name both for opening a map and for claiming a star
    /// level.
    /// </summary>
    public const string StarShort = "STAR_SHORT";
    public const string PlaceFull = "PLACE_FULL";
    public const string LoginFailed = "LOGIN_FAILED";
    public const string NameInvalid = "NAME_INVALID";
    public const string Locked = "LOCKED";
}
