/*
 * Checks the effects that the main screen plays for gains, purchases and messages. Tests start an
 * effect through a server reply, a bus message or a direct call, run the game for a set time and
 * then count objects by name or read a counter. The run times matter, since many checks look at a
 * moment within an effect, before or after it lands. Others watch that effects end, reuse their
 * objects and match the map, and that panels and tips keep their own timing.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class HudEffectTests
{
    [Fact]
    public void A_held_back_gain_reaches_its_counter_only_after_the_flight_has_landed()
    {
        using var game = GameFixture.Start(player => player.Diamonds(100));
        game.Send(SocketMessage.Net_C_DailyLogIn, "1");
        // The gain is read right after the reply, while it is still held back. The counter must
        // show 100 during the flight and 100 plus the gain about 1.8 seconds after the reply.
        var gain = game.Player.TempDiamond;
        Assert.True(gain > 0);
        game.Run(0.5f);
        Assert.True(game.Shown("EFF_shouyi_zuanshi_lujing"));
        Assert.Equal("100", Hud.uiMainInterface.diamondSumText.Text);
        game.Run(1.3f);
        Assert.Equal($"{100 + gain}", Hud.uiMainInterface.diamondSumText.Text);
        game.AssertBalancesMatchServer();
    }

    [Theory]
    [InlineData(1, 0), InlineData(4, 1)]
    public void Gold_for_the_vault_flies_only_once_the_player_has_it(int passLevel, int flights)
    {
        using var game = GameFixture.Start(player => player.PassLevel(passLevel));
        Bus.Fire(Msg.UpgradeGoldIncome, 0, 1);
        game.Frame();
        Assert.Equal(flights, game.Count("EFF_shouyi_huangjin_tuowei"));
    }

    [Fact]
    public void Gold_income_and_pass_experience_fly_when_the_player_state_reports_a_gain()
    {
        using var game = GameFixture.Start();
        // The first two messages report no gain and must start nothing. With the two real gains
        // after them, a count of one each shows that the others were ignored.
        Bus.Fire(Msg.UpgradeGoldIncome, 0, 0);
        Bus.Fire(Msg.GetPassportAwardState, -1);
        Bus.Fire(Msg.UpgradeGoldIncome, 1, 0);
        Bus.Fire(Msg.GetPassportAwardState, 1);
        game.Frame();
        Assert.Equal((1, 1), (game.Count("EFF_shouyi_huangjin_tuowei"), game.Count("EFF_VQ_jingyanzhi_zhanshi")));
    }

    [Fact]
    public void Cash_flies_as_hearts_in_the_zoo_and_as_banknotes_again_in_the_hotel()
    {
        using var game = GameFixture.Start(player => player.Map(101));
        // The same call is made on both maps, so only the map decides between hearts and
        // banknotes.
        Hud.DiamondOrGreenBackEffectInit(0);
        game.Run(0.2f);
        Assert.Equal((1, 0), (game.Count("EFF_love_trail"), game.Count("EFF_shouyi_qian_tuowei")));

        game.Travel(1);
        Hud.DiamondOrGreenBackEffectInit(0);
        game.Run(0.2f);
        Assert.Equal((0, 1), (game.Count("EFF_love_trail"), game.Count("EFF_shouyi_qian_tuowei")));
    }

    [Theory]
    [InlineData(1250, false, "1250")]
    [InlineData(7, true, "3 x2")]
    [InlineData(0, false, null)]
    public void Earnings_are_displayed_before_they_fly_unless_there_is_no_amount(int amount, bool isDouble, string? figure)
    {
        using var game = GameFixture.Start();
        // A doubled amount is shown as its half with a factor, in whole numbers: 7 becomes 7 / 2 =
        // 3 and reads "3 x2".
        Hud.CurrencyFlights.IsEarningDouble = isDouble;
        Hud.DiamondOrGreenBackEffectInit(2, new(0, -300, 0), new(0, 800, 0), amount, -1, true);
        game.Run(0.5f);
        // With an amount, the display comes first and the flight has not begun after half a
        // second. With none, the flight starts at once.
        Assert.Equal(figure != null, game.Shown("EFF_VQ_qian_zhanshi"));
        Assert.Equal(figure == null, game.Shown("EFF_shouyi_qian_tuowei"));
        game.Run(0.8f);
        // SingleOrDefault gives null when there is no text, which matches the row without a
        // figure, and throws if the figure is shown twice.
        Assert.Equal(figure, game.Texts("EarningsSumTextOverFlight").SingleOrDefault());
    }

    [Fact]
    public void Overlapping_effects_all_end_and_their_objects_are_reused()
    {
        using var game = GameFixture.Start();
        var particles = CountParticlesOnCanvas();
        var objectCounts = new List<int>();
        // The first round fills the pool and the second must draw from it, so equal counts after
        // both rounds mean that no objects were added.
        for (var round = 0; round < 2; round++)
        {
            StartEverything();
            StartEverything();
            game.Run(0.2f);
            // Both gold flights must be alive together: the second start may not take over the
            // object of the first.
            Assert.Equal(2, game.Count("EFF_shouyi_huangjin_tuowei"));
            game.Run(5.5f);
            Assert.Equal(particles, CountParticlesOnCanvas());
            objectCounts.Add(CountPooledEffects());
        }
        Assert.Equal(objectCounts[0], objectCounts[1]);

        int CountParticlesOnCanvas() => game.All<ParticleSystem>().Count(system => system.Transform.Path.StartsWith("Canvas"));

        // The pool also holds the parts of people, who come and go meanwhile.
        int CountPooledEffects() => game.World.Scenes.Find("ObjectPool", includeInactive: true)!.Transform.Children
            .Count(pooled => NewAIAssetLoad.Loaded.All(part => part.name != pooled.Name));

        static void StartEverything()
        {
            var (from, to) = (new Vector3(100, -200, 0), new Vector3(-300, 700, 0));
            Hud.DiamondOrGreenBackEffectInit(0);
            Hud.DiamondOrGreenBackEffectInit(1);
            Hud.GoldEffectInit(isReserveGold: true);
            Hud.RewardGoodsEffectInit(from, to);
            Hud.ElectricityUpChangeEffect(from, to);
            Hud.TrafficPermitExpAainEffectInit(to);
            Hud.TrafficPermitExpAainEffectInit(from, to, to);
            Hud.EffCaidaiInit();
            Hud.PlayGetCardParticle();
            Hud.AddStarSumEffect(Hud.Transform);
            Hud.UiFlourishEffectAnimInit(Hud.Transform, Vector2.One);
            Hud.EffChoumaluoruInit(ModelManager.Instance.Transform);
        }
    }

    [Fact]
    public void An_upgrade_in_the_casino_leaves_no_flourish_on_the_hidden_stars()
    {
        using var game = GameFixture.Start(player => player.Map(102).Rich().Staff("front_desk", 1), CasinoSetup.DuringActivity);
        game.OpenArea("front_desk");
        game.SelectFacility(0);
        game.Tap("UpButton", 3);
        // Makes sure that the upgrade took place; otherwise the missing flourish would prove
        // nothing.
        Assert.NotEmpty(game.Fired(Msg.UpgradeSuccess));
        Assert.Empty(Hud.Object.GetAllBelow<UiFlourishAnim>(includeInactive: true));
    }

    [Fact]
    public void Every_effect_slot_plays_or_is_empty_and_shop_sparkles_are_clipped()
    {
        using var game = GameFixture.Start();
        var view = (RectTransform)Hud.Transform;
        var item = new SceneObject("Item", view, new RectTransform());
        foreach (var (type, isMany) in new[] { (0, false), (0, true), (1, false), (1, true) })
            Hud.ShopPropEffectInit(type, item.Transform, view, isMany);
        game.Frame();
        // Systems are reduced to one per name, so the four combinations must give four different
        // effects, each clipped to the view.
        Assert.Equal(4, item.GetAllBelow<ParticleSystem>().DistinctBy(system => system.Name)
            .Count(system => system.ClipTo == view));

        for (var slot = 0; slot < 6; slot++)
        {
            OneShotEffects.Play(Hud.GetCardPre(slot), item.Transform);
            Hud.SetRandomEventEffectInit(slot, default, ModelManager.Instance.Transform);
        }
        Hud.VipButtonEffectInit(item.Transform);
        // The sum stands for four shop sparkles, four effects from the six card slots and one for
        // the VIP button, so two slots are empty and add nothing. The random event effects hang
        // under the model root and are not counted.
        Assert.Equal(4 + 4 + 1, item.Transform.ChildCount);
        Assert.True(game.Shown("EFF_zanzhushang"));
        Assert.NotEqual(Hud.AccomplishProgressEffectInit(true)!.Name, Hud.AccomplishProgressEffectInit(false)!.Name);
    }

    [Fact]
    public void The_reserve_gold_panel_closes_only_after_its_intro()
    {
        using var game = GameFixture.Start();
        Hud.AcquireReserveGoldInit("120", "480");
        // This tap falls into the intro and must not close the panel, or the wait for the hint
        // would fail. The same tap after the hint closes it.
        game.Tap(new Vector2(540, 200));
        game.WaitFor("acquireReserveGold/Hint", seconds: 2);
        Assert.Equal(["+120", "+480"], game.Texts("acquireReserveGold/Amount"));
        game.Tap(new Vector2(540, 200), wait: 0.5f);
        Assert.False(game.IsOpen<AcquireReserveGold>());
    }

    [Fact]
    public void A_second_tip_replaces_the_first_and_stays_for_its_own_time()
    {
        using var game = GameFixture.Start();
        Bus.Fire(Msg.Tips, "First");
        game.Run(1.8f);
        Bus.Fire(Msg.Tips, "Second");
        game.Run(1.2f);
        Assert.Equal("Second", game.Text("Text_tips/Tip"));
        // Three seconds after the first tip and 1.2 after the second, the text is still fully
        // opaque, so the first tip's timer has not faded the second. It is gone at 2.2 seconds of
        // its own time.
        Assert.Equal(1, game.Get<CanvasGroup>("Text_tips/Tip").Alpha);
        game.Run(1);
        Assert.False(game.Shown("Text_tips/Tip"));
    }

    [Fact]
    public void A_tip_panel_starts_hidden_and_can_be_shown()
    {
        using var game = GameFixture.Start();
        var panel = new SceneObject("Panel");
        // The child is there before the component is added, so the test can see that adding it
        // hides the panel's content.
        var marker = new SceneObject("Marker", panel.Transform);
        panel.Add<Tip>();
        Assert.False(marker.IsActive);
        Tip.Instance!.ShowOrHide(true);
        Assert.True(marker.IsActive);
    }
}
