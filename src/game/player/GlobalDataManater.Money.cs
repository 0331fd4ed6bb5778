using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    const int FullStars = 5;

    /// <summary>The row of "Cost" with the gold above which the roulette opens.</summary>
    const int GoldForRoulette = 102;

    readonly Balance diamonds = new();

    public int m_diamondNum => (int)diamonds.Shown;

    /// <summary>Diamonds that still have to fly into the counter.</summary>
    public int TempDiamond => (int)diamonds.HeldBack;

    public int m_goldNum { get; private set; }

    /// <summary>What is held of each material, by its row id.</summary>
    public Dictionary<string, Goods> MaterialDic { get; } = [];

    /// <summary>The row ids of the recipes that the player owns.</summary>
    public IReadOnlyList<string> MaterialGet { get; private set; } = [];

    /// <summary>The recipes that can be made in the production area that is open. Its window fills it.</summary>
    public List<int> ProductionID { get; } = [];

    /// <summary>The diamond counter has rolled.</summary>
    public void ClearTempDiamond() => diamonds.Release();

    internal void UpdateMapValue(Balances news, string answers)
    {
        var holdGain = SocketMessage.IsSaveTempMsg(answers);
        SetMoney(news.Diamonds, news.Gold, holdGain);
        if (FindMap(news.Map) is { } map)
        {
            map.SetValues(news, holdGain);
            if (map is { MapId: "1", StarNum: FullStars }) AskForRating("LikeFullStar");
            if (m_goldNum + map.ChestGoldNum > Tables.Row("Cost", GoldForRoulette).Int("numValue")) OpenRoulette();
        }
        Bus.Fire("Msg_updateMapValue", answers);
    }

    void SetMoney(long diamonds, long gold, bool holdGain)
    {
        this.diamonds.Set(diamonds, holdGain);
        m_goldNum = (int)gold;
    }

    void InitGoods(LoginReply login)
    {
        MaterialDic.Clear();
        foreach (var (id, count) in login.Materials) MaterialDic[id.ToString()] = new Goods(0, (int)count);
        SetRecipes(login.Recipes.Owned);
    }

    void UpdateMaterial(MaterialChanged news, string answers)
    {
        MaterialDic[news.Material.ToString()] = new Goods((int)news.Change, (int)news.Total);
        Bus.Fire("Msg_CaiPuSuiPianUpDate");
        if (news.Change > 0) Bus.Fire("Msg_updateMapValue", answers);
    }

    void UpdateRecipes(RecipesOwned news, string answers)
    {
        SetRecipes(news.Recipes);
        Bus.Fire("Msg_Production", answers);
        if (TutorialManager.IsTutorial) Bus.Fire("Msg_TutorialNext");
    }

    void SetRecipes(IReadOnlyList<int> recipes) => MaterialGet = [.. recipes.Select(recipe => recipe.ToString())];

    /// <summary>Once the roulette's button was shown, the roulette stays open.</summary>
    static void OpenRoulette()
    {
        var saved = UiDataManager.GetInstance();
        if (saved.playerSaveData.isRouletteOpen) return;
        saved.playerSaveData.isRouletteOpen = true;
        saved.SaveDataToPlayerPrefs();
    }

    /// <summary>Asks the player to rate the game, once for each occasion.</summary>
    static void AskForRating(string occasion)
    {
        var settings = World.Current.Host.Settings;
        if (settings.Has(occasion)) return;
        settings.Set(occasion, 1);
        settings.Save();
        AdManager.Instance.LikeButtonClick();
    }
}
