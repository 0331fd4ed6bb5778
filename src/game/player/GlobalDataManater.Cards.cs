using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The item that stands for card props; all others are fragments.</summary>
    const string CardProps = "100";

    /// <summary>Card fragments held, by item id.</summary>
    public Dictionary<string, int> CardData { get; private set; } = [];

    /// <summary>What was just got, with the number held; null when there is nothing new. The card tiles clear it.</summary>
    public Dictionary<string, int>? CrutCardData { get; set; }

    /// <summary>The activated cards.</summary>
    public List<CardRecord> CardLvData { get; private set; } = [];

    /// <summary>The values of the card effects, by row id of "SceneEffect".</summary>
    public Dictionary<int, double> CardValueDatas { get; private set; } = [];

    public int GetCardPropNum() => CardData.GetValueOrDefault(CardProps);

    void InitCards(LoginReply login)
    {
        CardData = Counts(login.CardItems);
        CardLvData = [.. login.Cards];
        CardValueDatas = new(login.CardEffects);
    }

    void UpdateCardItem(CardItemChanged news, string answers)
    {
        var id = news.Item.ToString();
        CardData[id] = (int)news.Total;
        Bus.Fire("Msg_updateSingleCardData", answers, id, news.Total.ToString());
    }

    void UpdateCardItems(CardItemsChanged news)
    {
        CrutCardData = Counts(news.Totals);
        foreach (var (id, count) in CrutCardData) CardData[id] = count;
        Bus.Fire("Msg_updateCardTatolData", WireJson.Write(news.Totals));
    }

    void UpdateCard(CardChanged news)
    {
        CardLvData.Replace(news.Card, old => old.Id == news.Card.Id);
        Bus.Fire("Msg_UpdateCardData", WireJson.Write(news.Card));
    }

    void UpdateCardEffect(CardEffectChanged news)
    {
        CardValueDatas[news.Effect] = news.Value;
        PerksChanged();
    }

    static Dictionary<string, int> Counts(IReadOnlyDictionary<int, long> items) =>
        items.ToDictionary(item => item.Key.ToString(), item => (int)item.Value);
}
