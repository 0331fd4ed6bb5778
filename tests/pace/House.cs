using Quarnel.Rules;

namespace Quarnel.Pace;

/// <summary>An area that the simulated player holds.</summary>
sealed class Area(RowData row, IEnumerable<Piece> pieces) : IArea
{
    public RowData Row => row;
    public int AreaId { get; } = int.Parse(row.id);
    public string Name => row.GetValue("area_id");
    public double ReadyAt { get; init; }
    public bool IsBuilt { get; set; }
    public List<Piece> Pieces { get; } = [.. pieces];
    public List<int> Staff { get; } = [];

    IEnumerable<Facility> IArea.Facilities => Pieces.Select(piece => new Facility(piece.Item, piece.Level));
    IReadOnlyCollection<int> IArea.Staff => Staff;
}

sealed class Piece(int item, int level)
{
    public int Item => item;
    public int Level { get; set; } = level;
}

/// <summary>One map of the simulated player: its areas, its purse and its workshop.</summary>
sealed class House
{
    readonly ExcelData tables;

    public House(ExcelData tables, int map)
    {
        this.tables = tables;
        Map = map;
        foreach (var row in Rows("SceneArea", "scene_id", map))
            if (tables.Find("SceneAreaNumber")!.Find(row.id).Int("open_type") == 0) Areas.Add(Open(row, 0, true));
        Production = Areas.First(area => tables.Find("SceneAreaNumber")!.Find(area.Row.id).Int("product_type") == 1);
    }

    public int Map { get; }
    public double Cash { get; set; } = 20000;
    public List<Area> Areas { get; } = [];
    public Area Production { get; }
    public Dictionary<int, int> Counters { get; } = [];
    public HashSet<string> ClaimedTasks { get; } = [];
    public int Recipes { get; set; } = 1;
    public int Stars { get; set; }

    /// <summary>Seconds of work that the workshop has done and that no order has used yet.</summary>
    public double Worked { get; set; }
    public double LeftAt { get; set; }

    public Area Open(RowData row, double readyAt, bool isBuilt) => new(row, Rows("SceneAreaFacility", "regionId", int.Parse(row.id))
        .Select(piece => new Piece(piece.Int("itemId"), piece.Int("isOpen") == 1 ? 0 : 1)))
    {
        ReadyAt = readyAt, IsBuilt = isBuilt,
    };

    public void Count(int counter, int by = 1) => Counters[counter] = Counters.GetValueOrDefault(counter) + by;

    IReadOnlyList<RowData> Rows(string table, string column, int value) => tables.Find(table)!.FindAll(column, value.ToString());
}
