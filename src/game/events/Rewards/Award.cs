using Quarnel.Rules;

namespace Quarnel;

public enum AwardKind
{
    Diamonds,
    Box,
    Card,

    /// <summary>A general manager.</summary>
    General,
}

/// <summary>Something that the player has received, for the reward popup.</summary>
/// <param name="Picture">The name of its sprite.</param>
public sealed record Award(AwardKind Kind, int Id, int Count, string Picture)
{
    public static Award Diamonds(int count) => new(AwardKind.Diamonds, -1, count, "diamond");

    public static Award Box(int id, string picture) => new(AwardKind.Box, id, 1, picture);

    public static Award Card(int id, int count) => new(AwardKind.Card, id, count, "hud_cards");

    public static Award General(int id) =>
        new(AwardKind.General, id, 1, Tables.Row("GeneralManager", id).Text("manager_icon"));

    /// <summary>Adds up the awards of one kind and id, at the position of the first. General managers stay separate.</summary>
    public static List<Award> MergeAward(IEnumerable<Award> awards)
    {
        var merged = new List<Award>();
        foreach (var award in awards)
        {
            var same = merged.FindIndex(other => other.Kind == award.Kind && other.Id == award.Id);
            if (same < 0 || award.Kind == AwardKind.General) merged.Add(award);
            else merged[same] = merged[same] with { Count = merged[same].Count + award.Count };
        }
        return merged;
    }
}
