/*
 * Sets up a player from text by reflection: each clause between commas names a method, and its
 * other words become the arguments. Apply finds the method, Arguments checks the word count and
 * Convert turns each word into the parameter's type. Bad input ends in a PlayException.
 */
using System.Reflection;

namespace Quarnel.Play;

/// <summary>
/// Maps a step such as "given area bar 8, cash 5000" to calls of the <see cref="PlayerSetup"/> methods of those names.
/// </summary>
static class GivenStep
{
    /// <summary>
    /// DeclaredOnly keeps inherited methods such as ToString from becoming clauses. Names must
    /// differ by more than case, because ToDictionary throws on a duplicate; an overload would
    /// break this too.
    /// </summary>
    static readonly Dictionary<string, MethodInfo> methods = typeof(PlayerSetup)
        .GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .ToDictionary(method => method.Name, StringComparer.OrdinalIgnoreCase);

    public static void Apply(PlayerSetup player, string text)
    {
        foreach (var clause in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var words = StepWords.Split(clause);
            var method = methods.GetValueOrDefault(words[0])
                ?? throw new PlayException($"a player has no {words[0]}, only {string.Join(", ", methods.Keys)}");
            // Without DoNotWrapExceptions a PlayException would arrive inside a
            // TargetInvocationException, and PlayScript could not catch it to add the line.
            method.Invoke(player, BindingFlags.DoNotWrapExceptions, null, Arguments(method, words[1..]), null);
        }
    }

    static object?[] Arguments(MethodInfo method, string[] words)
    {
        var parameters = method.GetParameters();
        // A lone array parameter takes all the words as integers, however many there are.
        if (parameters is [{ ParameterType.IsArray: true }]) return [Array.ConvertAll(words, StepWords.Number<int>)];
        if (words.Length > parameters.Length || words.Length < parameters.Count(parameter => !parameter.IsOptional))
            throw new PlayException($"expected {method.Name} {string.Join(' ', parameters.Select(parameter => parameter.Name))}");
        return [.. parameters.Select((parameter, index) =>
            index < words.Length ? Convert(words[index], parameter) : parameter.DefaultValue)];
    }

    static object Convert(string word, ParameterInfo parameter) => Type.GetTypeCode(parameter.ParameterType) switch
    {
        TypeCode.Int32 => StepWords.Number<int>(word),
        TypeCode.Int64 => StepWords.Number<long>(word),
        _ => word,
    };
}
