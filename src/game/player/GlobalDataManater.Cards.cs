using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The item id of card props. All other card items are fragments.</summary>
    const string CardProps = "100";

    /// <summary>Card fragments held, by item id.</summary>
    public Dictionary<string, int> CardData { get; private set; } = [];

    /// <summary>The totals of newly received items, or null if there are none. Cleared by the card tiles.</summary>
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

    void UpdateCardItem(CardItemChanged message, string requestCode)
    {
        var id = message.Item.ToString();
        CardData[id] = (int)message.Total;
        Bus.Fire(Msg.UpdateSingleCardData, requestCode, id, message.Total.ToString());
    }

    void UpdateCardItems(CardItemsChanged message)
    {
        CrutCardData = Counts(message.Totals);
        foreach (var (id, count) in CrutCardData) CardData[id] = count;
        Bus.Fire(Msg.UpdateCardTatolData, WireJson.Write(message.Totals));
    }

    void UpdateCard(CardChanged message)
    {
        CardLvData.Replace(message.Card, old => old.Id == message.Card.Id);
        Bus.Fire(Msg.UpdateCardData, WireJson.Write(message.Card));
    }

    void UpdateCardEffect(CardEffectChanged message)
    {
        CardValueDatas[message.Effect] = message.Value;
        PerksChanged();
    }

    static Dictionary<string, int> Counts(IReadOnlyDictionary<int, long> items) =>
        items.ToDictionary(item => item.Key.ToString(), item => (int)item.Value);
}
