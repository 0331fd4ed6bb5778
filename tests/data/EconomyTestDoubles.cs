/*
 * Supplies in-memory areas and perks whose values a test sets directly; an area counts as built
 * unless the test says otherwise, and no recipe is ever owned.
 */
using Quarnel.Rules;

namespace Quarnel.Data.Tests;

sealed record Area(int AreaId, IEnumerable<Facility> Facilities, IReadOnlyCollection<int> Staff) : IArea
{
    public bool IsBuilt { get; init; } = true;
}

sealed record Perks(IEnumerable<KeyValuePair<int, double>> CardEffects, IEnumerable<int> ClaimedPassLevels) : IPerks
{
    public static readonly Perks None = new([], []);

    public GeneralManager[] Managers { get; init; } = [];

    public bool HasManager(GeneralManager manager) => Managers.Contains(manager);

    public bool HasRecipe(int recipe) => false;
}
