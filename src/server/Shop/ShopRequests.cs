/*
 * Handles what a player buys with receipts or diamonds, and the diamonds given for sharing and for
 * ads. Store products go through Products.Grant, whether they come from a receipt or from a tester
 * command, and Bought then reports every kind of goods they may contain. The other handlers check
 * their limit, take the price if there is one, grant a bundle to the player's current venue and
 * answer with its balances.
 */
using System.Text.RegularExpressions;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Purchases in the store, gold, managers, and diamonds for shares and ads.</summary>
sealed class ShopRequests(ServerState server)
{
    const int GoldBrick = 2;

    ShopRules Rules => new(server.Tables);

    [Request(Net_receipt, "_ product token")]
    [Request(Net_receiptFields, "_ _ product token")]
    Answer Buy(Player player, string product, string token)
    {
        if (!server.Settings.TestStore) throw Refuse.ServerOff;
        if (!IsTestReceipt(product, token)) throw Refuse.BadRequest;
        if (server.Tables.Find("RechargeProduct")?.FindAll("google_product_id", product).Count is null or 0)
            throw Refuse.NotFound;
        var receipt = PlayerStore.Hash(token);
        // A receipt is used as soon as its goods are granted, which may be before it reaches the
        // database. So the unsaved receipts of all loaded players are searched as well as the
        // store.
        var isUnsaved = server.Players.Any(buyer => buyer.UnsavedReceipts.Contains(receipt));
        // A repeated receipt is acknowledged instead of refused, and grants nothing more.
        if (isUnsaved || server.Store.IsReceiptUsed(receipt)) return Answer.Acknowledged;
        Products.Grant(player, product);
        // Must come before the save, so that the receipt can be stored together with the goods it
        // paid for.
        player.UnsavedReceipts.Add(receipt);
        server.Saver.TrySave(player);
        return Bought(player);
    }

    [Request(Net_BuyGold, "brick")]
    Answer BuyGold(Player player, [Row("Shop")] RowData brick)
    {
        // "Shop" also has rows that are no gold bricks, and their num is not an amount of gold to
        // grant here.
        if (brick.Int("type") != GoldBrick) throw Refuse.NotFound;
        player.Venue.PayDiamonds(brick.Int("price_English"));
        player.Venue.Grant(new Bundle { Gold = brick.Int("num") });
        return [player.Venue.Balances()];
    }

    [Request(Net_C_DiamondManager, "manager")]
    Answer BuyManager(Player player, [Row("GeneralManager")] RowData manager)
    {
        // Checked before payment, so that nobody pays for a manager twice.
        if (player.Managers.Contains(manager.Int("id"))) throw Refuse.AlreadyDone;
        player.Venue.PayDiamonds(manager.Int("price"));
        player.Venue.Grant(new Bundle { Manager = manager.Int("id") });
        return [player.Venue.Balances(), player.ManagersGained()];
    }

    /// <summary>The first share of a day is rewarded.</summary>
    [Request(Net_ShareReward, "_")]
    Answer Share(Player player)
    {
        if (player.Day[Counter.Shares] > 0) return Answer.Acknowledged;
        player.Count(Counter.Shares);
        player.Venue.Grant(new Bundle { Diamonds = (long)server.Cost(CostRow.ShareDiamonds) });
        return [player.DayChanged(), player.Venue.Balances()];
    }

    [Request(Net_AdDiamondBox, "1")]
    Answer OpenDiamondBox(Player player)
    {
        if (player.Day[DayKey.DiamondBoxes] >= Rules.MaxDiamondBoxesPerDay) throw Refuse.LimitReached;
        player.Day[DayKey.DiamondBoxes]++;
        player.Venue.Grant(new Bundle { Diamonds = Rules.DiamondsPerBox });
        return [Answer.Primary(player.Venue.Balances()), player.DayChanged()];
    }

    /// <summary>For testers: "AddCash||500", "AddDiamond||50", "AddGold||5", "Recharge||" and a row of RechargeProduct.</summary>
    [Request(Net_testerCommand, "command")]
    Answer RunTesterCommand(Player player, string command)
    {
        if (!server.Settings.Tester) return [player.Venue.Balances()];
        // Needs exactly one separator and a positive whole number: "AddCash||500" gives "AddCash"
        // and 500. Other input, such as "AddCash||-5", changes nothing and is answered with the
        // balances.
        if (command.Split("||") is [var name, var text] && long.TryParse(text, out var number) && number > 0)
        {
            if (name == "Recharge")
            {
                // The number is a row key here, so the text is looked up as typed. No receipt is
                // involved, so the same row can be granted repeatedly.
                Products.Grant(player, server.Tables.Find("RechargeProduct")?.Find(text)?.GetValue("google_product_id") ?? "");
                return Bought(player);
            }
            // The cash limit caps diamonds and gold too. It comes after the recharge, whose number
            // is not an amount.
            number = Math.Min(number, Venue.MaxCash);
            player.Venue.Grant(name switch
            {
                "AddCash" => new Bundle { Cash = number },
                "AddDiamond" => new Bundle { Diamonds = number },
                "AddGold" => new Bundle { Gold = number },
                _ => Bundle.Nothing,
            });
        }
        return [player.Venue.Balances()];
    }

    static Answer Bought(Player player) =>
    [
        player.CardItemsGained(),
        Answer.AnyUpdates(player.MaterialsChanged()),
        player.ManagersGained(),
        new GiftChanged(player.PurchasesGift()),
        player.Venue.Balances(),
    ];

    /// <summary>
    /// For a product "pack.1", "test-pack.1-12345678" matches, but seven digits would be too few.
    /// Escaping makes the dot literal, and \z rejects a trailing line break, which $ would let
    /// through.
    /// </summary>
    static bool IsTestReceipt(string product, string token) =>
        Regex.IsMatch(token, $@"^test-{Regex.Escape(product)}-[0-9]{{8,32}}\z");
}
