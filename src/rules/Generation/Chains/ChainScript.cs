using System.Text.RegularExpressions;

namespace Quarnel.Rules.Generation;

/// <summary>One statement of a chain file, split into words.</summary>
/// <param name="Source">The file and line, for error messages.</param>
sealed record ChainLine(string Source, string[] Words)
{
    public FormatException Error(string problem) => new($"{Source}: {problem}");
}

/// <summary>A named list of statements that is instantiated for each area of the given kinds.</summary>
sealed record Chain(string Name, string[] Kinds, List<ChainLine> Lines);

/// <summary>
/// Reads the chain files for one family of NPCs: it drops the other family's lines and expands macros. The format is described in
/// <c>content/tables/behaviour/README.md</c>.
/// </summary>
sealed partial class ChainScript
{
    public const string Folder = "tables/behaviour", Extension = ".chain";

    readonly Dictionary<string, string> macros = [];

    /// <param name="family">"scripted" or "roles".</param>
    public ChainScript(string contentFolder, string family)
    {
        var lines = Directory.GetFiles(Path.Combine(contentFolder, Folder), "*" + Extension)
            .Order(StringComparer.Ordinal)
            .SelectMany(Statements)
            .Where(line => !line.Words[0].EndsWith(':') || line.Words[0] == family + ":")
            .Select(line => line.Words[0].EndsWith(':') ? line with { Words = line.Words[1..] } : line)
            .ToLookup(line => line.Words[0] == "let");
        foreach (var line in lines[true])
            if (line.Words is not [_, var name, "=", .. var text] || !macros.TryAdd(name, string.Join(' ', text)))
                throw line.Error("expected 'let NAME = TEXT' with a new name");
        foreach (var line in lines[false]) Add(line with { Words = Split(Expand(string.Join(' ', line.Words), line)) });
    }

    public List<Chain> Chains { get; } = [];

    /// <summary>A line that starts with "->", "or" or "else" continues the previous one.</summary>
    static List<ChainLine> Statements(string file)
    {
        var statements = new List<ChainLine>();
        foreach (var (index, text) in File.ReadLines(file).Index())
        {
            var words = Split(text.Split("//")[0]);
            if (words is ["->" or "or" or "else", ..] && statements is [.., var previous])
                statements[^1] = previous with { Words = [.. previous.Words, .. words] };
            else if (words.Length > 0)
                statements.Add(new($"{Folder}/{Path.GetFileName(file)}, line {index + 1}", words));
        }
        return statements;
    }

    static string[] Split(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"\$(\w+)")]
    private static partial Regex MacroUse();

    string Expand(string text, ChainLine line) =>
        MacroUse().Replace(text, use => macros.TryGetValue(use.Groups[1].Value, out var body)
        ? Expand(body, line)
        : throw line.Error($"{use.Value} is not defined"));

    void Add(ChainLine line)
    {
        if (line.Words is ["chain", var name, "for", .. var kinds]) Chains.Add(new(name, kinds, []));
        else if (Chains is [.., var chain]) chain.Lines.Add(line);
        else throw line.Error("expected 'chain NAME for KIND'");
    }
}
