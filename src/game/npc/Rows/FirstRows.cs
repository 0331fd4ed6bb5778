namespace Quarnel;

/// <summary>Reads the "action_id" of a staff spawn row, which can spread an area's staff over several first rows.</summary>
static class FirstRows
{
    /// <summary>"A#B" is either row; "A_2#B_3" is A for two people, then B for three. Null if all places are taken.</summary>
    /// <param name="present">The number of staff that the area already has.</param>
    public static string? CheckActionId(string cell, int present)
    {
        var candidates = new List<string>();
        var places = 0;
        foreach (var entry in cell.Split('#').Select(entry => entry.Split('_')))
        {
            if (entry is [_, var count])
            {
                places += count.ToInt();
                if (present >= places) continue;
            }
            candidates.Add(entry[0]);
            if (entry.Length > 1) break;
        }
        return candidates.Pick();
    }
}
