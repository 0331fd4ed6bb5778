using System.Buffers;

namespace Quarnel.Rules;

/// <summary>Finds words that nobody may use in a name, whatever their case.</summary>
public sealed class WordFilter(string wordsByLine)
{
    /// <summary>The name of the text asset with the words, one a line.</summary>
    public const string AssetName = "WordFilter";

    readonly SearchValues<string> words = SearchValues.Create(
        wordsByLine.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries),
        StringComparison.OrdinalIgnoreCase);

    public bool Finds(string text) => text.AsSpan().ContainsAny(words);
}
