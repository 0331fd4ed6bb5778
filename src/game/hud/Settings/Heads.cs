using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The portraits that a player can choose from.</summary>
public static class Heads
{
    public static IEnumerable<string> Ids => Tables.Rows("Head").Select(row => row.id);

    public static Sprite? SpriteOf(string headId) =>
        FindSprite(Tables.Row("Head", headId).Text("icon"));
}
