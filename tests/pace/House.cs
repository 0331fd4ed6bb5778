using Quarnel.Rules;

namespace Quarnel.Pace;

sealed class Piece(int item, int level)
{
    public int Item => item;
    public int Level { get; set; } = level;
}

/// <summary>An area that the simulated player holds.</summary>
sealed class Area(RowData row, RowData rules, IEnumerable<Piece> pieces, double readyAt) : IArea
{
    public int AreaId { get; } = int.Parse(row.id);
    public string Name => row.GetValue("area_id");
    public RowData Rules => rules;
    public double ReadyAt => readyAt;
    public bool IsBuilt { get; set; } = readyAt == 0;
    public List<Piece> Pieces { get; } = [.. pieces];
    public List<int> Staff { get; } = [];

    IEnumerable<Facility> IArea.Facilities => Pieces.Select(piece => new Facility(piece.Item, piece.Level));
    IReadOnlyCollection<int> IArea.Staff => Staff;
}

/// <summary>One map of the simulated player: its areas, its purse and its workshop.</summary>
sealed class House
{
    readonly ExcelData tables;

    public House(ExcelData tables, int map)
    {
        this.tables = tables;
        Map = map;
        Areas = [.. tables.Rows("SceneArea", "scene_id", map).Select(row => Open(row))
            .Where(area => area.Rules.Int("open_type") == 0)];
        Production = Areas.First(area => area.Rules.Int("product_type") == 1);
        Recipes = [.. tables.Rows("SceneProductRecipe", "area", Production.AreaId)];
    }

    public int Map { get; }
    public double Cash { get; set; } = 20000;
    public List<Area> Areas { get; }
    public Area Production { get; }
    public IReadOnlyList<RowData> Recipes { get; }
    public int RecipesKnown { get; set; } = 1;
    public Dictionary<int, int> Counters { get; } = [];
    public HashSet<string> ClaimedTasks { get; } = [];
    public int Stars { get; set; }

    /// <summary>Seconds of work that the workshop has done and that no order has used yet.</summary>
    public double Worked { get; set; }
    public double LeftAt { get; set; }

    /// <summary>The first map begins with the restaurant alone; its fourth task opens the hotel.</summary>
    public bool HotelIsOpen => Map != 1 || ClaimedTasks.Count >= 4;

    public IEnumerable<int> Staff => Areas.SelectMany(area => area.Staff);

    public Area Open(RowData row, double readyAt = 0)
    {
        var pieces = tables.Rows("SceneAreaFacility", "regionId", row.id);
        return new(row, tables.Row("SceneAreaNumber", row.id)!,
            pieces.Select(piece => new Piece(piece.Int("itemId"), 1 - piece.Int("isOpen"))), readyAt);
    }

    public void Count(int counter, int by = 1) => Counters[counter] = Counters.GetValueOrDefault(counter) + by;
}
