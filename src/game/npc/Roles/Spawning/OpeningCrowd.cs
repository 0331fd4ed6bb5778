using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Spawns the people and cars that are already there when a map opens, each at the place of its first row. Without them the venue
/// would be empty until the first guests had walked in.
/// </summary>
static class OpeningCrowd
{
    const string Local = "local", Visitor = "visitor", ParkedCar = "parkedcar";

    /// <summary>Locals are no guests, so they are there before the hotel has opened.</summary>
    static bool HasGuests => !TutorialManager.IsTutorial && Player.ModuleActive(ModuleType.Hotel);

    public static bool Spawns(RowData row) => row.NpcType is Local or Visitor or ParkedCar;

    public static void Create(AIFactory factory)
    {
        foreach (var row in RoleRows.SpawnRows.Where(row => Spawns(row) && AIConditionHelper.Check(null, row.ConditionId)))
        {
            if (row.NpcType == Local) factory.Spawner.CreateLocal(row.RoleType, row.ActionId);
            else if (!HasGuests) continue;
            else if (row.NpcType == ParkedCar) factory.CreateCar(row.RoleType, row.ActionId, 0);
            else if (Commonmethod.IsHotel) HotelArrivals.PlaceVisitor(row);
            else factory.Spawner.CreateCustom(row.RoleType, row.ActionId);
        }
    }
}
