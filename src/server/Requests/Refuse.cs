/*
 * Provides the exceptions with which handlers and fields turn down a request, one property per
 * refusal word. Callers write "throw Refuse.NotReady" and so on; the property only creates the
 * exception, and the throw at the call site stops the handler. Checks therefore belong ahead of
 * payments and other changes, as in RaffleRequests.RaiseTo.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Refuses a request with a <see cref="Refusal"/> word. Throw it only before any state has changed.</summary>
sealed class RefusedException(string word) : Exception(word)
{
    /// <summary>
    /// Also passed to the base class as the message, so logs show the word.
    /// </summary>
    public string Word { get; } = word;
}

static class Refuse
{
    /// <summary>
    /// Every access creates a new exception, so two refused requests do not share a stack trace.
    /// </summary>
    public static RefusedException TaskNotFinish => new(Refusal.TaskNotFinish);
    public static RefusedException TaskHaveOver => new(Refusal.TaskHaveOver);
    public static RefusedException BadRequest => new(Refusal.BadRequest);
    public static RefusedException NotFound => new(Refusal.NotFound);
    public static RefusedException NotReady => new(Refusal.NotReady);
    public static RefusedException AlreadyDone => new(Refusal.AlreadyDone);
    public static RefusedException LimitReached => new(Refusal.LimitReached);
    public static RefusedException ServerOff => new(Refusal.ServerOff);
    public static RefusedException CashShort => new(Refusal.CashShort);
    public static RefusedException DiamondShort => new(Refusal.DiamondShort);
    public static RefusedException GoldShort => new(Refusal.GoldShort);
    public static RefusedException MaterialShort => new(Refusal.MaterialShort);
    public static RefusedException CardShort => new(Refusal.CardShort);
    public static RefusedException ElectricityShort => new(Refusal.ElectricityShort);
    public static RefusedException StarShort => new(Refusal.StarShort);
    public static RefusedException PlaceFull => new(Refusal.PlaceFull);
    public static RefusedException LoginFailed => new(Refusal.LoginFailed);
    public static RefusedException NameInvalid => new(Refusal.NameInvalid);
    public static RefusedException Locked => new(Refusal.Locked);
}
