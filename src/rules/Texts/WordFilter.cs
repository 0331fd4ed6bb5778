using System.Buffers;

namespace Quarnel.Rules;

/// <summary>Detects forbidden words in names, ignoring case.</summary>
public sealed class WordFilter(string wordsByLine)
{
    /// <summary>The name of the text asset that lists the words, one per line.</summary>
    public const string AssetName = "WordFilter";

    readonly SearchValues<string> words = SearchValues.Create(
        wordsByLine.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries),
        StringComparison.OrdinalIgnoreCase);

    public bool Matches(string text) => text.AsSpan().ContainsAny(words);
}
