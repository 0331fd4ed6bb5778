/*
 * Raises a staff card by a level or a stage, or activates it if the player does not hold it. The
 * request methods work out the fragments to charge and the resulting record; Change then takes the
 * payment, swaps the record and builds the answer. CardLevel rows give the cost of a level,
 * CardStar rows the cost of a stage and its level cap.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Activating, upgrading and promoting staff cards. Each card is paid for with its own fragments.</summary>
sealed class CardRequests(ServerState server)
{
    const int LastStage = 3;

    [Request(Net_CardUpgrade, "card")]
    Answer Upgrade(Player player, [Row("Card")] RowData card)
    {
        if (Held(player, card) is not { } held) return Activate(player, card);
        // At the level cap an upgrade turns into a promotion, except at the last stage, where
        // levels go on until CardLevel has no further row.
        if (held.Stage < LastStage && held.Level >= Stage(card, held).Int("lvmax")) return Promote(player, card, held);
        return Change(player, card, FragmentsForLevel(card, held.Level), held with { Level = held.Level + 1 });
    }

    [Request(Net_CardStage, "card")]
    Answer ActivateOrPromote(Player player, [Row("Card")] RowData card) =>
        Held(player, card) is { } held ? Promote(player, card, held) : Activate(player, card);

    /// <summary>
    /// A CardLevel row prices the step up from its level, so the row for level 0 is the price of
    /// activation.
    /// </summary>
    Answer Activate(Player player, RowData card) =>
        Change(player, card, FragmentsForLevel(card, 0), new CardRecord { Id = card.Int("id"), Level = 1, Stage = 1 });

    Answer Promote(Player player, RowData card, CardRecord held)
    {
        var stage = Stage(card, held);
        if (held.Level < stage.Int("lvmax")) throw Refuse.NotReady;
        return Change(player, card, stage.Int("count"), held with { Stage = held.Stage + 1 });
    }

    Answer Change(Player player, RowData card, int fragments, CardRecord changed)
    {
        // FragmentsForLevel returns -1 when the level has no row, so this check must come before
        // the payment.
        if (fragments < 0) throw Refuse.LimitReached;
        var item = card.Int("itemid");
        player.Venue.Pay(new Bundle { CardItems = [(item, fragments)] });
        // Taken before CardsChanged, so that Except below leaves just the effects that are new or
        // have another value.
        var before = player.CardEffects;
        player.Cards.RemoveAll(other => other.Id == changed.Id);
        player.Cards.Add(changed);
        player.CardsChanged();
        player.Count(Counter.CardsRaised);
        return
        [
            new CardItemChanged(item, player.CardItems.GetValueOrDefault(item)),
            Answer.Primary(new CardChanged(changed)),
            .. player.CardEffects.Except(before).Select(effect => new CardEffectChanged(effect.Key, effect.Value)),
        ];
    }

    static CardRecord? Held(Player player, RowData card) => player.Cards.Find(held => held.Id == card.Int("id"));

    int FragmentsForLevel(RowData card, int level) =>
        server.Tables.Row("CardLevel", "group", card.Int("level"), "level", level)?.Int("count") ?? -1;

    RowData? Stage(RowData card, CardRecord held) =>
        server.Tables.Row("CardStar", "group", card.Int("star"), "star", held.Stage);
}
