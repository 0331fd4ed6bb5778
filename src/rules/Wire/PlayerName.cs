using System.Globalization;

namespace Quarnel.Rules;

/// <summary>What a player may be called: 2 to 12 letters, digits and underscores of any script, without a forbidden word.</summary>
public static class PlayerName
{
    public static bool IsValid(string name, IEnumerable<string> forbiddenWords) =>
        new StringInfo(name).LengthInTextElements is >= 2 and <= 12
        && name.EnumerateRunes().All(IsAllowed)
        && !forbiddenWords.Any(word => word.Length > 0 && name.Contains(word, StringComparison.OrdinalIgnoreCase));

    static bool IsAllowed(System.Text.Rune letter) =>
        letter.Value == '_' || System.Text.Rune.IsLetterOrDigit(letter)
        || System.Text.Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}
