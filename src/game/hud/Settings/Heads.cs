using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The portraits that a player can choose from.</summary>
public static class Heads
{
    public static IEnumerable<string> Ids => GlobalDataManater.Tables.Rows("Head").Select(row => row.id);

    public static Sprite? SpriteOf(string headId) =>
        AssetManager.Instance.Find<Sprite>(GlobalDataManater.Tables.Row("Head", headId)?.GetValue("icon") ?? "");
}
