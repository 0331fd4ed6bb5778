/*
 * Builds random requests for the server from the request forms its own methods declare, so a newly
 * declared form joins the draw without a change here. Next picks a form and keeps its code, and
 * ValueFor fills in the remaining fields from the value tables. The caller's Random makes each
 * choice, so a seed repeats the same sequence.
 */
using System.Reflection;

namespace Quarnel.Server.Tests;

/// <summary>Generates random requests of every known form, with valid and invalid fields.</summary>
static class AnyRequest
{
    /// <summary>Plausible values by field name; any other field gets a small number.</summary>
    static readonly Dictionary<string, string[]> Plausible = new()
    {
        ["counter"] = ["1"],
        ["activity"] = ["1"],
        ["map"] = ["1", "1", "2", "101"],
        ["area"] = ["1003", "1014", "1015", "2001", "102001"],
        ["facility"] = ["100200", "101400", "101401", "101501"],
        ["recipe"] = ["1001", "1002", "1301", "1302", "1303"],
        ["place"] = ["0", "1", "201"],
        ["material"] = ["2001", "5001", "6001"],
        ["command"] = ["AddCash||9000000000000000", "AddDiamond||9", "Recharge||2"],
        ["product"] = ["gift_1"],
        ["token"] = ["test-gift_1-12345678"],
    };

    static readonly string[] Small = ["0", "1", "2", "3", "4", "5"];

    static readonly string[] Odd = ["", " ", "x", "-1", "7", "999999999", "999999999999999999"];

    /// <summary>
    /// Reflection sees just non-public instance methods here; a handler declared public or static
    /// would be left out.
    /// </summary>
    static readonly string[][] forms =
    [
        .. typeof(GameServer).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic))
            .SelectMany(method => method.GetCustomAttributes<RequestAttribute>())
            .Select(request => (string[])[request.Code, .. request.Fields.Split(' ', StringSplitOptions.RemoveEmptyEntries)]),
    ];

    public static string[] Next(Random random)
    {
        var form = forms[random.Next(forms.Length)];
        return [form[0], .. form[1..].Select(field => ValueFor(field, random))];
    }

    static string ValueFor(string field, Random random)
    {
        // A field that starts with a digit or a minus is a constant of the form and is sent
        // unchanged.
        if (char.IsDigit(field[0]) || field[0] == '-') return field;
        // One draw in ten ignores the field's name and takes an odd value.
        var values = random.Next(10) == 0 ? Odd : Plausible.GetValueOrDefault(field, Small);
        return values[random.Next(values.Length)];
    }
}
