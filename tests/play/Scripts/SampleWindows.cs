/*
 * Holds one opener for each window that the "window" step can show, found by the name of its
 * class. OpenerOf only returns the action; PlayRunner runs it within a frame, as it does with HUD
 * openers. The arguments are fixed samples, so a window gets the same input each time.
 */
using Quarnel.Rules;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Opens the windows that no tap leads to, with sample arguments, for the play step "window".</summary>
static class SampleWindows
{
    const int SampleCard = 5;

    /// <summary>
    /// The keys come from nameof, so renaming a window class also renames the word that plays must
    /// use.
    /// </summary>
    static readonly Dictionary<string, Action> openers = new()
    {
        [nameof(AccomplishTaskHint)] = () => Hud.AccomplishTaskHintInit("12"),
        [nameof(AcquireReserveGold)] = () => Hud.AcquireReserveGoldInit("120", "340"),
        [nameof(Animal_Paradise_OfflineEarnings)] = () =>
        {
            // Removes an offline earnings window that is already there, so that the sample does
            // not open beside it.
            Windows.Find<OfflineEarnings>()?.Object.Destroy();
            Windows.Open<Animal_Paradise_OfflineEarnings>();
        },
        [nameof(LevelUpView)] = () => LevelUpView.Open(CardInfo.Of(SampleCard), isLevelStep: true),
        [nameof(OnlineDepartureInterface)] = () =>
            Bus.Fire(Msg.AutoDismissal, new Dictionary<string, int> { ["1013"] = 1, ["1015"] = 2 }),
        [nameof(OpenBoxParent)] = () => Windows.Open<OpenBoxParent>()!
            .SetItemView("""{"201":1,"202":2,"203":3,"204":4,"205":5}""", SocketMessage.Net_buyCardBox),
        [nameof(RecommendPlate)] = () =>
            Windows.Open<RecommendPlate>(plate => plate.SetDataInti(Hud.GetCurSprite("film"), index: 0)),
        [nameof(SpecialPersonnelPage)] = () => Windows.Open<SpecialPersonnelPage>(),
        [nameof(StorePlanePage)] = OpenStorePage,
        [nameof(UIGetItem)] = () =>
        {
            // Open takes no arguments, so the awards must be in the pending list before it is
            // called.
            UIGetItem.PendingAwards.AddRange([Award.Diamonds(50), Award.Card(SampleCard, 3)]);
            UIGetItem.Open();
        },
    };

    /// <summary>
    /// An unknown name fails here, before any frame runs, and the message lists the valid ones.
    /// </summary>
    public static Action OpenerOf(string name) =>
        openers.GetValueOrDefault(name) ?? throw new PlayException($"expected one of {string.Join(", ", openers.Keys)}");

    /// <summary>The page only creates its tiles, so the sample fills them with the diamond packs.</summary>
    static void OpenStorePage()
    {
        // The tiles are created while the page opens, so they can be collected only afterwards.
        var page = Windows.Open<StorePlanePage>(page => page.SetDataInit(Templates.Load("diamondBuyingItem")!))!;
        var tiles = page.Object.GetAllBelow<DiamondBuyingItem>();
        // Zip stops at the shorter side: with six tiles and five packs, the sixth tile stays as it
        // was created. A pack with price 0 is shown as an advertisement box.
        foreach (var (tile, pack) in tiles.Zip(StoreProduct.DiamondPacks))
        {
            if (pack.Price == 0) tile.ShowAdBox(pack.Picture, onOpen: page.Close);
            else tile.ShowDiamondPack(pack.Picture, pack.Diamonds, pack.Price, pack.ProductId);
        }
    }
}
