using System.Globalization;
using System.Text;

namespace Quarnel.Rules;

/// <summary>Validates player names: 2 to 12 letters, digits or underscores in any script, without forbidden words.</summary>
public static class PlayerName
{
    public static bool IsValid(string name, Func<string, bool> isForbidden) =>
        new StringInfo(name).LengthInTextElements is >= 2 and <= 12
        && name.EnumerateRunes().All(IsAllowed)
        && !isForbidden(name);

    static bool IsAllowed(Rune letter) =>
        letter.Value == '_' || Rune.IsLetterOrDigit(letter)
        || Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}
