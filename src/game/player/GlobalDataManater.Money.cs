using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    const int FullStars = 5;

    readonly Balance diamonds = new();

    public int m_diamondNum => (int)diamonds.Shown;

    /// <summary>Diamonds that have not yet been animated into the HUD counter.</summary>
    public int TempDiamond => (int)diamonds.HeldBack;

    public int m_goldNum { get; private set; }

    /// <summary>Material stock by row id.</summary>
    public Dictionary<string, Goods> MaterialDic { get; } = [];

    /// <summary>The row ids of the recipes that the player owns.</summary>
    public IReadOnlyList<string> MaterialGet { get; private set; } = [];

    /// <summary>The recipes available in the open production area. Filled by the production window.</summary>
    public List<int> ProductionID { get; } = [];

    /// <summary>Adds the pending diamonds to the displayed amount. Called when the counter animation ends.</summary>
    public void ClearTempDiamond() => diamonds.Release();

    internal void UpdateMapValue(Balances message, string requestCode)
    {
        var holdGain = SocketMessage.IsSaveTempMsg(requestCode);
        SetMoney(message.Diamonds, message.Gold, holdGain);
        if (FindMap(message.Map) is { } map)
        {
            map.SetValues(message, holdGain);
            if (map is { MapId: "1", StarNum: FullStars }) AdManager.Instance.AskForRatingOnce("LikeFullStar");
            if (m_goldNum + map.ChestGoldNum > Tables.Cost(CostRow.RouletteMinGold)) OpenRoulette();
        }
        Bus.Fire(Msg.UpdateMapValue, requestCode);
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

    void UpdateMaterial(MaterialChanged message, string requestCode)
    {
        MaterialDic[message.Material.ToString()] = new Goods((int)message.Change, (int)message.Total);
        Bus.Fire(Msg.CaiPuSuiPianUpDate);
        if (message.Change > 0) Bus.Fire(Msg.UpdateMapValue, requestCode);
    }

    void UpdateRecipes(RecipesOwned message, string requestCode)
    {
        SetRecipes(message.Recipes);
        PerksChanged();
        Bus.Fire(Msg.Production, requestCode);
    }

    void SetRecipes(IReadOnlyList<int> recipes) => MaterialGet = [.. recipes.Select(recipe => recipe.ToString())];

    /// <summary>Unlocks the roulette permanently.</summary>
    static void OpenRoulette()
    {
        if (Saved.isRouletteOpen) return;
        Saved.isRouletteOpen = true;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }
}
