namespace Quarnel.Rules.Generation;

/// <summary>A step of an instantiated chain, which becomes one action row.</summary>
/// <param name="Arguments">Its own words, after those that it inherits from "with" and from the previous step's place.</param>
/// <param name="Next">The words after "->".</param>
sealed record ChainStep(ChainLine Line, string Label, string Verb, string[] Arguments, string[] Next)
{
    public int Id { get; set; }
}

/// <summary>A chain bound to one area: "@" in its statements stands for that area's name.</summary>
sealed class ChainInstance
{
    public ChainInstance(Chain chain, AreaDefinition area)
    {
        Name = chain.Name;
        Area = area;
        string[] shared = [];
        string? place = null;
        foreach (var written in chain.Lines)
        {
            var line = written with { Words = [.. written.Words.Select(word => word.Replace("@", area.Name))] };
            switch (line.Words)
            {
                case ["with", .. var cells]:
                    shared = cells;
                    break;
                case ["spawn", _, ..]:
                    Spawns.Add(line);
                    break;
                case ["offer", _, ..]:
                    Offers.Add(line);
                    break;
                case [var label, var verb, .. var rest]:
                    string[] own = [.. rest.TakeWhile(word => word != "->")];
                    place = own.FirstOrDefault(IsPlace) ?? place ?? throw line.Error("the first step needs a place");
                    if (Steps.Exists(step => step.Label == label)) throw line.Error($"the label '{label}' is already used");
                    Steps.Add(new(line, label, verb, [place, .. shared, .. own], [.. rest.Skip(own.Length + 1)]));
                    break;
                default:
                    throw line.Error("expected a label and a verb");
            }
        }
    }

    public string Name { get; }
    public AreaDefinition Area { get; }
    public List<ChainStep> Steps { get; } = [];
    public List<ChainLine> Spawns { get; } = [];
    public List<ChainLine> Offers { get; } = [];

    /// <summary>The people of a production view have an action table of their own.</summary>
    public bool IsInProductionView => Area.Place.GetValue("books_for") != "";

    public string Table => IsInProductionView ? ActionTables.OfProduction($"{Area.Map}") : ActionTables.OfVenue($"{Area.Map}");

    public static bool IsPlace(string word) => word.Contains(':') && !word.Contains('=');

    public ChainStep Step(string label, ChainLine user) =>
        Steps.Find(step => step.Label == label) ?? throw user.Error($"the chain '{Name}' has no step '{label}'");
}
