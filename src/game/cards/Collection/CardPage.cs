/*
 * Lays out the cards by rarity and keeps their tiles current. OnOpen builds the page once:
 * InitMainUI stacks a header and a grid for each rarity and records each tile with its card.
 * Refresh only fills those tiles again from the live cards, so it must come after the building.
 * Update then decides in each frame which full bars show their effect, using the flag that the
 * last Show left on the tile.
 */
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The player's cards under a header for each rarity. The zoo variant lists the animal cards.</summary>
public sealed class CardPage : Window, IUpdate
{
    const int Columns = 3;
    const float FirstColumnX = 200, ColumnStep = 340, RowStep = 440, CenterX = 540;

    // Vertical distances between centers
    const float FirstHeaderY = -75, HeaderToTiles = 255, TilesToHeader = 265;

    static readonly CardRarity[] staffRarities = [CardRarity.Ordinary, CardRarity.Rare];
    /// <summary>
    /// Has to stay below staffRarities, since static fields are initialized in the order of their
    /// text. A card whose rarity is missing from the list in use gets no tile.
    /// </summary>
    static readonly CardRarity[] animalRarities = [.. staffRarities, CardRarity.Legendary];

    public Label titleText = null!;
    public ScrollView scroll = null!;
    public Button getCardButton = null!, enterAnimal_ParadiseBtn = null!;

    readonly List<(CardTile Tile, CardInfo Card)> tiles = [];

    public static CardPage? Instance => Windows.Find<CardPage>();

    public void Update()
    {
        var isCovered = Windows.Find<CardDetailsPanel>() != null;
        foreach (var (tile, _) in tiles)
        {
            // The effect is on only while the center of the bar's fill lies in the viewport and no
            // details panel is open.
            var isInView = scroll.Viewport.Contains(tile.fragments.fill.Rect.Center);
            tile.fullBarEffect.SetActive(tile.IsBarFull && isInView && !isCovered);
        }
    }

    public void InitCardDetailsUI(CardInfo card) => CardDetailsPanel.Open(card, Transform);

    public override void Refresh()
    {
        foreach (var (tile, card) in tiles) tile.Show(card);
    }

    protected override void OnOpen()
    {
        titleText.Text = Format.Text(CardInfo.IsZooVariant ? "cardZooAnimals" : "HotelSpecialStaff");
        getCardButton.Clicked = GetCardButton;
        enterAnimal_ParadiseBtn.Clicked = Hud.OnClickGoToAnimal;
        enterAnimal_ParadiseBtn.Object.SetActive(!Player.IsAnimalMap);
        InitMainUI();
        RefreshOn(Msg.UpdateCardData, Msg.UpdateSingleCardData, Msg.UpdateCardTatolData, Msg.Reconnect);

        Hud.uiMainInterface.CardRedIcoActive(false);
        this.LiftCounters();
        TutorialManager.Notify(Msg.TutorialOpenCardPage);
    }

    /// <summary>
    /// The template's name is the same value that IsZooVariant tests, so the window's layout and
    /// its list of cards agree.
    /// </summary>
    [HudAction(HudButtons.Cards)]
    static void OpenFromHud() => Windows.Open<CardPage>(template: Player.AnimalCardShow);

    /// <summary>Lights the red dot if a card can be raised. It stays on until this page opens.</summary>
    [HudRoute(Msg.LoadingMapFinish), HudRoute(Msg.UpdateCardTatolData)]
    static void LightRedDot()
    {
        if (CardInfo.All.Any(card => card.CanAdvance)) Hud.uiMainInterface.CardRedIcoActive(true);
    }

    /// <summary>
    /// Walks downward with negative y. With four cards in the first group, its header is at −75,
    /// its rows are at −330 and −770, and the next header is at −1035. After the last group,
    /// headerY is where another header would go, and its negation becomes the content's height.
    /// </summary>
    void InitMainUI()
    {
        var headerY = FirstHeaderY;
        foreach (var rarity in CardInfo.IsZooVariant ? animalRarities : staffRarities)
        {
            PlaceHeader(rarity, headerY);
            headerY = GetCardInfoByColor(rarity, headerY - HeaderToTiles) - TilesToHeader;
        }
        scroll.Content.Size = new(2 * CenterX, -headerY);
    }

    void PlaceHeader(CardRarity rarity, float y)
    {
        var header = Templates.Create("CardRarityHeader", scroll.Content)!;
        header.Transform.LocalPosition = new(CenterX, y, 0);
        header.Transform.Find("Badge")!.Object.Get<Image>()!.Skin = rarity.Badge;
        header.GetBelow<Label>()!.Text = rarity.Title;
    }

    /// <summary>Returns the y of the last row.</summary>
    float GetCardInfoByColor(CardRarity rarity, float firstY)
    {
        // Stays the result when no card has this rarity, so an empty group still takes the height
        // of one row.
        var y = firstY;
        foreach (var (index, card) in CardInfo.All.Where(card => card.Rarity == rarity).Index())
        {
            // Integer division comes first and gives the row: index 4 is in row 1, 440 below the
            // first, and its remainder 1 puts it in the middle column at x 540.
            y = firstY - index / Columns * RowStep;
            var tile = Templates.Create<CardTile>(null, scroll.Content)!;
            tile.Object.Name = $"Card{card.CardID}";
            tile.Transform.LocalPosition = new(FirstColumnX + index % Columns * ColumnStep, y, 0);
            tile.Get<Button>()!.Clicked = () => InitCardDetailsUI(card);
            tiles.Add((tile, card));
        }
        return y;
    }

    void GetCardButton()
    {
        Close();
        Bus.Fire(Msg.TutorialOpenCardShop);
        Hud.CardToShop(isCardSkip: true);
    }
}
