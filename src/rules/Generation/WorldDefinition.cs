namespace Quarnel.Rules.Generation;

/// <summary>An area of a map, with its row in <c>places.tsv</c> and the row of its kind in <c>kinds.tsv</c>.</summary>
sealed record AreaDefinition(int Map, int Id, string Name, string KindName, double? Stage, RowData Place, RowData Kind)
{
    /// <summary>In these kinds every area has sprites of its own. The areas of any other kind share theirs.</summary>
    static readonly string[] kindsWithOwnSprites =
        ["room", "double_room", "triple_room", "luxury_double_room", "luxury_triple_room", "bar", "restaurant"];

    /// <summary>The icon; the wide picture has the same name with the suffix <c>_wide</c>.</summary>
    public string Sprite => kindsWithOwnSprites.Contains(KindName) ? $"area_{Map}_{Name}" : $"area_{KindName.Trim()}";
    public bool IsOpen => Stage == null;
    public double Opened => Stage ?? 0;
    public double Weight => Place.Number("weight");
    public bool IsProduction => Place.Int("production") == 1;
}

/// <summary>A facility line of one area.</summary>
sealed record FacilityLine(AreaDefinition Area, RowData Row, RowData Facility)
{
    /// <summary>Production areas are upgraded as a whole, so all their facilities have this many levels.</summary>
    public const int ProductionLevels = 11;

    public int List => Area.Map * 10000 + Area.Id % 1000 * 10 + Row.Int("place");
    public int Item => List * 100 + 1;
    public int Levels => Area.IsProduction ? ProductionLevels : Row.Int("levels");
    public int Count => Row.Int("count");
    public bool ExistsAtStart => Row.Int("start") == 1;
    public int VariantCount => Facility.Int("looks");
    public bool IsGenerator => Facility.Int("effect") == 2;
    public int Diamonds => Row.Int("diamonds");

    /// <summary>The 1-based model variant for a level. Variants are spread evenly across the levels.</summary>
    public int VariantAt(int level) => 1 + (level - 1) * VariantCount / Levels;
}

/// <summary>The lists in <c>content/tables/world</c>, joined: every area of every map with its facility lines.</summary>
sealed class WorldDefinition
{
    readonly ExcelData lists;
    readonly Dictionary<int, PowerPlan> power = [];
    readonly ILookup<int, FacilityLine> linesOfArea;

    public WorldDefinition(ExcelData lists)
    {
        this.lists = lists;
        Curves = new BalanceCurves(this["curves"]);
        Areas = [.. this["places"].rowList.SelectMany(AreasOf)];
        Lines = [.. Areas.SelectMany(CreateLines)];
        linesOfArea = Lines.ToLookup(line => line.Area.Id);
    }

    public BalanceCurves Curves { get; }
    public IReadOnlyList<AreaDefinition> Areas { get; }
    public IReadOnlyList<FacilityLine> Lines { get; }

    public TableData this[string list] =>
        lists.Find(list) ?? throw new FileNotFoundException($"content/tables/world/{list}.tsv is missing");

    /// <summary>The area named in a column of a list row, on that row's map.</summary>
    public AreaDefinition AreaOf(RowData row, string column) =>
        Areas.FirstOrDefault(area => area.Map == row.Int("map") && area.Name == row.GetValue(column))
        ?? throw new FormatException($"{row}: the map has no area '{row.GetValue(column)}'");

    public IEnumerable<FacilityLine> LinesOf(AreaDefinition area) => linesOfArea[area.Id];

    public IEnumerable<int> Maps => Areas.Select(area => area.Map).Distinct();

    public PowerPlan Power(int map) =>
        power.TryGetValue(map, out var plan) ? plan : power[map] = new PowerPlan(this, map);

    IEnumerable<AreaDefinition> AreasOf(RowData place)
    {
        var name = place.GetValue("kind");
        var kind = this["kinds"].Find(name) ?? throw new FormatException($"{place}: there is no kind '{name}'");
        var stages = place.Numbers("stages");
        var map = place.Int("map");
        var id = int.Parse(place.id);
        if (stages.Length == 0) return [new AreaDefinition(map, id, name, name, null, place, kind)];
        return stages.Select((stage, i) =>
            new AreaDefinition(map, id + i, stages.Length > 1 ? $"{name}_{i + 1}" : name, name, stage, place, kind));
    }

    IEnumerable<FacilityLine> CreateLines(AreaDefinition area) => this["lines"].rowList
        .Where(row => row.GetValue("area") == area.KindName && (row.GetValue("map") == "" || row.Int("map") == area.Map))
        .OrderBy(row => row.Int("place"))
        .Select(row => new FacilityLine(area, row, this["facilities"].Find(row.GetValue("facility"))
            ?? throw new FormatException($"{row}: facilities.tsv has no row '{row.GetValue("facility")}'")));
}
