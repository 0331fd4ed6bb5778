/*
 * Runs the reveal as one routine over the tiles that DoGetCardAnim builds from the box's text.
 * Letters are first sent to all the tiles, then opened one at a time while the spread pans to
 * each. The flag isInAnim decides what a tap does: while it is true the routine is cut short,
 * afterwards the page closes. Both the full reveal and the skip finish in EndReveal, which clears
 * the flag. Closing hides the body and sends an effect to the card button before the page object
 * is destroyed.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Reveals the cards of an opened box: a typewriter writes the letters, they fly to their places and open in close-up.
/// A tap skips to the end, and another closes the page together with the shop.
/// </summary>
public sealed class GetCardPage : Window
{
    /// <summary>
    /// Opening and glow lead add up to 1.45 + 0.1 = 1.55 seconds, the moment when CardLetter has
    /// turned its card edge-on. Changing one side alone would make the swap to the tile visible.
    /// </summary>
    const float TypingSeconds = 2.5f, LetterIntervalSeconds = 0.3f, OpeningSeconds = 1.45f, GlowLeadSeconds = 0.1f;
    const float CloseUpHoldSeconds = 0.45f, EffectSeconds = 1.5f;
    const float BurstSeconds = 0.5f, FlightSeconds = 1, LandingSeconds = 0.1f;

    public CardSpread spread = null!;
    public RectTransform cardContent = null!, effectParent = null!, letterParent = null!, letterSource = null!;
    public Button quickenMask = null!;
    public SceneObject quickenTips = null!, closeTips = null!, closeEffect = null!;

    /// <summary>Everything that vanishes when the page closes, while its effect flies on.</summary>
    public SceneObject[] body = [];

    List<GotCardTile> tiles = [];
    /// <summary>
    /// The typewriter can be destroyed while this field still refers to it, so uses after OnOpen go
    /// through OrNull.
    /// </summary>
    TypingAnim? typingAnim;

    public bool isInAnim { get; private set; } = true;

    /// <summary>The center of the HUD's button for the card page.</summary>
    public static Vector3 CardButtonPosition => CardButton.Center.AsVector3();

    /// <summary>
    /// Prefers the card button of Animal_Paradise_Main when there is an instance, and otherwise
    /// searches the main interface.
    /// </summary>
    static RectTransform CardButton =>
        Animal_Paradise_Main.Instance?.cardButton ?? (RectTransform)Hud.uiMainInterface.Transform.FindDeep(HudButtons.Cards)!;

    protected override bool PlaysMenuSounds => false;

    /// <summary>Opens a page for the contents of a box, also while another is open.</summary>
    public static void Open(string cardText) => Windows.OpenAnother<GetCardPage>()?.DoGetCardAnim(cardText);

    protected override void OnOpen()
    {
        Hud.uiMainInterface.SelectMapSetCanvas(isMapPage: false);
        quickenMask.Clicked = Dismiss;
        typingAnim = Templates.Create<TypingAnim>(null, parent: null);
        typingAnim?.Type(TypingSeconds);
    }

    protected override void OnDismiss() => QuickenOrCloseGetCardPage();

    /// <summary>
    /// The closing effect's tween belongs to this page, so the object must live until the flight
    /// ends, after 0.5 + 1 + 0.1 = 1.6 seconds.
    /// </summary>
    protected override void AnimateOut()
    {
        Windows.Find<Shop>()?.BackOnClick();
        RemoveTypewriter();
        foreach (var part in body) part.SetActive(false);
        closeEffect.SetActive(true);
        Cues.Play("uiCard_get");

        Tweens.Sequence(this)
            .Wait(BurstSeconds)
            .Append(closeEffect.Transform.Move(CardButtonPosition, FlightSeconds).Ease(Eases.InOutQuad))
            .Join(closeEffect.Transform.ScaleTo(0.5f, FlightSeconds))
            .Wait(LandingSeconds)
            .OnComplete(Object.Destroy);
    }

    protected override void OnClosed() => RemoveTypewriter();

    [HudRoute(Msg.UpdateCard)]
    static void ShowOpenedBox(ServiceUpManage hud, string requestCode, string cardText)
    {
        Cues.Play("uiCardbox_open");
        hud.OpenCard(cardText);
    }

    void DoGetCardAnim(string cardText)
    {
        Log.Info($"Opened a card box: {cardText}");
        tiles = cardContent.ShowRows(CardText.Parse(cardText), (GotCardTile tile, (CardInfo Card, int Count) got) =>
            tile.Show(got.Card, got.Count));
        // An empty box starts no reveal, so isInAnim stays true until a tap goes through
        // SkipReveal.
        if (tiles.Count == 0) return;
        // The letters fly to the tiles' positions, so the tiles must be arranged before the reveal
        // starts.
        spread.Arrange(tiles);
        StartRoutine(Reveal());
    }

    /// <summary>
    /// With three cards the first letter opens after 2.5 + 3 * 0.3 = 3.4 seconds, and each card
    /// then takes 1.55 seconds.
    /// </summary>
    IEnumerator Reveal()
    {
        yield return TypingSeconds;
        var letters = new List<CardLetter>();
        foreach (var tile in tiles)
        {
            letters.Add(SendLetter(tile));
            yield return LetterIntervalSeconds;
        }
        typingAnim.OrNull()?.Leave();
        foreach (var (letter, tile) in letters.Zip(tiles))
        {
            // Later cards wait so that the previous one stays in view. The pan still ends after
            // 0.45 + 0.35 = 0.8 seconds, before the letter draws its card at 0.94.
            spread.ShowCloseUp(tile, delay: tile == tiles[0] ? 0 : CloseUpHoldSeconds);
            letter.Open();
            yield return OpeningSeconds;
            Celebrate(tile);
            yield return GlowLeadSeconds;
            letter.Object.SetActive(false);
            tile.Reveal();
        }
        // The last card is held for 0.9 seconds, but EndReveal runs at once, so a tap can already
        // close the page.
        spread.ShowOverview(delay: 2 * CloseUpHoldSeconds);
        EndReveal();
    }

    CardLetter SendLetter(GotCardTile tile)
    {
        // The target is a tile's local position, so the letters' parent must share the local space
        // of the tiles.
        var letter = Templates.Create<CardLetter>(tile.IsRare ? "LetterArmatureRare" : "LetterArmature", letterParent)!;
        letter.Fly(letterSource.Position, tile.Transform.LocalPosition);
        typingAnim.OrNull()?.Recoil();
        Cues.PlayAlways("card_letter_fly");
        return letter;
    }

    void Celebrate(GotCardTile tile)
    {
        Cues.PlayAlways("card_out");
        OneShotEffects.Play("EFF_xinfengbeihou", effectParent, tile.Transform.LocalPosition, EffectSeconds);
        if (!tile.IsRare) return;
        Cues.PlayAlways("card_rare");
        OneShotEffects.Play("EFF_card_rare", effectParent, tile.Transform.LocalPosition, EffectSeconds);
    }

    void QuickenOrCloseGetCardPage()
    {
        if (isInAnim) SkipReveal();
        else Close();
    }

    void SkipReveal()
    {
        // Stopping comes first; otherwise the routine would go on opening letters and moving the
        // view after the skip.
        StopRoutines();
        letterParent.Object.SetActive(false);
        typingAnim.OrNull()?.Leave();
        // Tiles that were already revealed get the call again, so Reveal must tolerate being
        // repeated.
        foreach (var tile in tiles) tile.Reveal();
        spread.ShowOverview(delay: 0);
        Cues.PlayAlways("card_out");
        EndReveal();
    }

    void EndReveal()
    {
        isInAnim = false;
        quickenTips.SetActive(false);
        closeTips.SetActive(true);
    }

    void RemoveTypewriter() => typingAnim.OrNull()?.Object.Destroy();
}
