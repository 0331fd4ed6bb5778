using Quarnel.Rules;

namespace Quarnel;

/// <summary>What accepting an offer gives, as one line of the prompt.</summary>
/// <param name="Value">Null until the server has named it.</param>
public sealed record EventBenefit(string Icon, string Caption, string? Value);

/// <summary>
/// What a <see cref="PromptDialogBox"/> offers. The prompt collects the price (nothing, an ad or diamonds) and then calls
/// <see cref="Accept"/>. Its picture and texts are named after the kind: "event_scene_Vip", "eventVipTitle", "eventVipSummary".
/// </summary>
public abstract class EventOffer
{
    public abstract EventKind Kind { get; }

    public abstract AdEventId Ad { get; }

    public abstract EventBenefit Benefit { get; }

    /// <summary>The UI text of the accept button when it needs an ad.</summary>
    public virtual string AdLabel => "videoText";

    /// <summary>A line below the benefit; empty for none.</summary>
    public virtual string Footnote => "";

    public virtual bool CanAccept => Benefit.Value != null;

    public int DiamondPrice =>
        Tables.Cost(CostRow.FirstEventPrice + Math.Min((int)Kind, (int)EventKind.Clean));

    /// <summary>The first event of each kind is free, and with the advertising manager all are.</summary>
    public bool isFreeToReceive => IsFirstFree || Player.SkipsAds;

    public bool IsFirstFree => Saved.eventFirstFree.ElementAtOrDefault((int)Kind);

    /// <summary>Runs once when the prompt opens, to ask the server for figures or to move the camera.</summary>
    public virtual void OnPromptOpened(PromptDialogBox prompt) { }

    /// <summary>Grants the offer. Closes the prompt, at once or when the server has answered.</summary>
    public abstract void Accept(PromptDialogBox prompt);

    public virtual void Decline() { }

    /// <summary>An amount of cash as the prompt shows it.</summary>
    protected static string CashText(long cash) => Format.Number(cash, "0,0.#");
}
