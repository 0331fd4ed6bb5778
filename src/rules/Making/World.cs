
namespace Quarnel.Rules.Making;

/// <summary>An area of a map: its kind, its place in the plan, and the row that says what all areas of the kind have.</summary>
sealed record Area(int Map, int Id, string Name, string KindName, double? Stage, RowData Place, RowData Kind)
{
    public bool IsOpen => Stage == null;
    public double Opened => Stage ?? 0;
    public double Weight => Place.Number("weight");
    public bool IsProduction => Place.Int("production") == 1;
}

/// <summary>A facility line of one area.</summary>
sealed record Line(Area Area, RowData Row, RowData Facility)
{
    /// <summary>Production areas rise as a whole, so their facilities all have as many levels.</summary>
    public const int ProductionLevels = 11;

    public int List => Area.Map * 10000 + Area.Id % 1000 * 10 + Row.Int("place");
    public int Item => List * 100 + 1;
    public int Levels => Area.IsProduction ? ProductionLevels : Row.Int("levels");
    public int Count => Row.Int("count");
    public bool StandsAtStart => Row.Int("start") == 1;
    public int Looks => Facility.Int("looks");
    public bool MakesElectricity => Facility.Int("effect") == 2;
    public int Diamonds => Row.Int("diamonds");

    /// <summary>Which look a level has, from 1: the looks share the levels evenly.</summary>
    public int LookAt(int level) => 1 + (level - 1) * Looks / Levels;
}

/// <summary>The short lists that the world is made from, joined: every area of every map with its facility lines.</summary>
sealed class World
{
    readonly ExcelData lists;
    readonly Dictionary<int, PowerPlan> power = [];
    readonly ILookup<int, Line> linesOfArea;

    public World(ExcelData lists)
    {
        this.lists = lists;
        Curves = new Curves(this["curves"]);
        Areas = [.. this["places"].rowList.SelectMany(AreasOf)];
        Lines = [.. Areas.SelectMany(MakeLines)];
        linesOfArea = Lines.ToLookup(line => line.Area.Id);
    }

    public Curves Curves { get; }
    public IReadOnlyList<Area> Areas { get; }
    public IReadOnlyList<Line> Lines { get; }

    public TableData this[string list] =>
        lists.Find(list) ?? throw new FileNotFoundException($"content/tables/world/{list}.tsv is missing");

    /// <summary>The area that a row of a list names in a column, on the map of that row.</summary>
    public Area AreaOf(RowData row, string column) =>
        Areas.FirstOrDefault(area => area.Map == row.Int("map") && area.Name == row.GetValue(column))
        ?? throw new FormatException($"{row}: the map has no area '{row.GetValue(column)}'");

    public IEnumerable<Line> LinesOf(Area area) => linesOfArea[area.Id];

    public IEnumerable<int> Maps => Areas.Select(area => area.Map).Distinct();

    public PowerPlan Power(int map) =>
        power.TryGetValue(map, out var plan) ? plan : power[map] = new PowerPlan(this, map);

    IEnumerable<Area> AreasOf(RowData place)
    {
        var name = place.GetValue("kind");
        var kind = this["kinds"].Find(name) ?? throw new FormatException($"{place}: there is no kind '{name}'");
        var stages = place.Numbers("stages");
        var map = place.Int("map");
        var id = int.Parse(place.id);
        if (stages.Length == 0) return [new Area(map, id, name, name, null, place, kind)];
        return stages.Select((stage, i) =>
            new Area(map, id + i, stages.Length > 1 ? $"{name}_{i + 1}" : name, name, stage, place, kind));
    }

    IEnumerable<Line> MakeLines(Area area) => this["lines"].rowList
        .Where(row => row.GetValue("area") == area.KindName && (row.GetValue("map") == "" || row.Int("map") == area.Map))
        .OrderBy(row => row.Int("place"))
        .Select(row => new Line(area, row, this["facilities"].Find(row.GetValue("facility"))
            ?? throw new FormatException($"{row}: facilities.tsv has no row '{row.GetValue("facility")}'")));
}
