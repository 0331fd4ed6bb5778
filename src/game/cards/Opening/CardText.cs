using System.Text.Json;

namespace Quarnel;

/// <summary>The contents of an opened box as the server sends them: a JSON object of fragment counts by item id.</summary>
static class CardText
{
    /// <summary>Returns the entries in the order of the text.</summary>
    public static List<(CardInfo Card, int Count)> Parse(string text)
    {
        if (text == "") return [];
        using var json = JsonDocument.Parse(text);
        return [.. json.RootElement.EnumerateObject().Select(item => (CardInfo.GetCardInfo(item.Name), item.Value.GetInt32()))];
    }
}
