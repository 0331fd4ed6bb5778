using Quarnel.Engine;

namespace Quarnel.Game.Tests;

/// <summary>Steps and queries that the tests of the shop's windows share.</summary>
static class ShopSteps
{
    /// <summary>Long enough for a window to open and its list to come to rest.</summary>
    public const float OpenSeconds = 0.8f;

    public const int AdManagerId = (int)ManagerType.adType;

    public const int CasinoMap = 102;

    /// <summary>Changes what the player has already done today.</summary>
    public static PlayerSetup Today(this PlayerSetup player, Action<Server.Day> change) => player.With(record =>
    {
        record.StartDay();
        change(record.Day);
    });

    extension(GameFixture game)
    {
        /// <summary>Including those that are still flying to the counter.</summary>
        public int Diamonds => game.Player.m_diamondNum + game.Player.TempDiamond;

        public void OpenShop() => game.Tap("StoreButton", OpenSeconds);

        /// <summary>Taps a button of the HUD's folding tray.</summary>
        public void OpenFromTray(string button)
        {
            if (!game.Shown(button)) game.Tap("FunctionSelect", OpenSeconds);
            game.Tap(button, OpenSeconds);
        }

        public bool IsInShopView(string path) => game.Get<Shop>().tabs.scrollView.Viewport
            .Contains(((RectTransform)game.Find(path).Transform).Center);
    }
}
