using Quarnel.Rules;

namespace Quarnel.Pace;

sealed class SimulatedFacility(int item, int level)
{
    public int Item => item;
    public int Level { get; set; } = level;
}

/// <summary>An area that the simulated player holds.</summary>
sealed class SimulatedArea(RowData row, RowData rules, IEnumerable<SimulatedFacility> facilities, double readyAt) : IArea
{
    /// <summary>A <c>StaffList</c> row without traits, so that luck in the talent market has no influence.</summary>
    public const int NoTraits = 1;

    public int AreaId { get; } = int.Parse(row.id);
    public string Name => row.GetValue("area_id");
    public RowData Rules => rules;
    public double ReadyAt => readyAt;
    public bool IsBuilt { get; set; } = readyAt == 0;
    public List<SimulatedFacility> OwnedFacilities { get; } = [.. facilities];
    public List<int> Staff { get; } = [];

    /// <summary>An area with the facilities that it opens with.</summary>
    public static SimulatedArea AsOpened(ExcelData tables, int id, double readyAt = 0)
    {
        var facilities = tables.Rows("SceneAreaFacility", "regionId", id)
            .Select(facility => new SimulatedFacility(facility.Int("itemId"), 1 - facility.Int("isOpen")));
        return new(tables.Row("SceneArea", id)!, tables.Row("SceneAreaNumber", id)!, facilities, readyAt);
    }

    IEnumerable<Facility> IArea.Facilities => OwnedFacilities.Select(facility => new Facility(facility.Item, facility.Level));
    IReadOnlyCollection<int> IArea.Staff => Staff;
}

/// <summary>One map of the simulated player: its areas, cash and production area.</summary>
sealed class SimulatedMap
{
    public SimulatedMap(ExcelData tables, int map)
    {
        Map = map;
        Areas = [.. tables.Rows("SceneArea", "scene_id", map).Select(row => SimulatedArea.AsOpened(tables, row.Int("id")))
            .Where(area => area.Rules.Int("open_type") == 0)];
        Production = Areas.Find(area => area.Rules.Int("product_type") == 1);
        Production?.Staff.Add(SimulatedArea.NoTraits);
        Recipes = Production is { } area ? [.. tables.Rows("SceneProductRecipe", "area", area.AreaId)] : [];
    }

    public int Map { get; }
    public double Cash { get; set; } = 20000;
    public List<SimulatedArea> Areas { get; }
    /// <summary>Only the first two maps make goods.</summary>
    public SimulatedArea? Production { get; }
    public IReadOnlyList<RowData> Recipes { get; }
    public int RecipesKnown { get; set; } = 1;
    public Dictionary<int, int> Counters { get; } = [];
    public HashSet<string> ClaimedTasks { get; } = [];
    public int Stars { get; set; }

    /// <summary>Seconds of work that the workshop has done and that no order has used yet.</summary>
    public double Worked { get; set; }
    public double LeftAt { get; set; }
    public double NextBusAt { get; set; }

    /// <summary>Cash that the areas have earned, without rewards; the activity's track counts it.</summary>
    public double Earned { get; private set; }

    /// <summary>The first map begins with the restaurant alone; its fourth task opens the hotel.</summary>
    public bool HotelIsOpen => Map != 1 || ClaimedTasks.Count >= 4;

    public IEnumerable<int> Staff => Areas.SelectMany(area => area.Staff);

    public void Earn(double cash)
    {
        Cash += cash;
        Earned += cash;
    }

    public void Count(int counter, int by = 1) => Counters[counter] = Counters.GetValueOrDefault(counter) + by;
}
