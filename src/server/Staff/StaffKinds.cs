namespace Quarnel.Server;

/// <summary>Maps an area's staff type to the <c>model_ident</c> of the role table.</summary>
static class StaffKinds
{
    static readonly Dictionary<string, int> Numbers = new()
    {
        ["bartender"] = 3, ["cleaner"] = 4, ["manager"] = 5, ["waiter"] = 6, ["chef"] = 7, ["skicoach"] = 8,
        ["swimcoach"] = 9, ["divecoach"] = 10, ["surfcoach"] = 11, ["sales"] = 12, ["breeder"] = 16,
    };

    /// <summary>−1 for an area without staff.</summary>
    public static int NumberOf(string? kind) => Numbers.GetValueOrDefault(kind ?? "", -1);
}
