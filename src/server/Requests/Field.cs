/*
 * Turns the words of a RequestAttribute into validators and converters for the fields of a
 * request. RequestMethod calls Of once per word when the handler table is built, Accepts to test
 * whether a request fits the form, and Read to produce the arguments. Read relies on Accepts
 * having passed. Fields are read from left to right and share a RequestContext, so one that names
 * a map changes where later fields look.
 */
using System.Globalization;
using System.Reflection;

namespace Quarnel.Server;

/// <summary>Validates one field of a request and converts it to a handler argument.</summary>
abstract class Field
{
    const int MaxTextLength = 1024;

    /// <summary>
    /// True for literals, which RequestTable counts to try the more specific form of a code first.
    /// </summary>
    public virtual bool IsFixed => false;

    /// <summary>
    /// Checks only the form of the text. Whether a row or map exists is left to Read, so a missing
    /// one is refused rather than treated as an unknown request.
    /// </summary>
    public abstract bool Accepts(string text);

    /// <summary>Converts the text to the handler's argument.</summary>
    public virtual object? Read(string text, RequestContext context) => null;

    public static Field Of(string name, ParameterInfo[] parameters)
    {
        // These special words are tested before the parameter names, so a parameter called
        // "counter" or "activity" would not be looked up.
        if (char.IsDigit(name[0]) || name[0] == '-') return new Literal(name);
        if (name == "_") return new Anything();
        if (name == "counter") return new Digits(typeof(long));
        if (name == "activity") return new Activity();
        var parameter = Array.Find(parameters, parameter => parameter.Name == name)
            ?? throw new InvalidOperationException($"{parameters[0].Member.Name} has no parameter {name}.");
        var type = parameter.ParameterType;
        // Must come before the type tests, because the attribute and not the parameter type tells
        // which table to use.
        if (parameter.GetCustomAttribute<RowAttribute>() is { } row) return new Row(row.Table);
        if (type == typeof(Area)) return new AreaId();
        if (type == typeof(Venue)) return new MapId();
        if (type == typeof(string)) return new Text();
        if (type == typeof(bool)) return new YesNo();
        // A nullable number may be empty. It then reads as null, and RequestMethod.Run supplies
        // the parameter's default.
        if (Nullable.GetUnderlyingType(type) is { } number) return new Digits(number, canBeEmpty: true);
        return type.IsEnum ? new Choice(type) : new Digits(type);
    }

    /// <summary>
    /// Eighteen digits always fit in a long. Signs, spaces and non-ASCII digits are rejected.
    /// </summary>
    static bool IsNumber(string text) => text.Length is > 0 and <= 18 && text.All(char.IsAsciiDigit);

    sealed class Literal(string text) : Field
    {
        public override bool IsFixed => true;
        public override bool Accepts(string actual) => actual == text;
    }

    sealed class Anything : Field
    {
        public override bool Accepts(string text) => text.Length <= MaxTextLength;
    }

    sealed class Text : Field
    {
        public override bool Accepts(string text) => text.Length is > 0 and <= MaxTextLength && !text.Any(char.IsControl);
        public override object Read(string text, RequestContext context) => text;
    }

    sealed class YesNo : Field
    {
        public override bool Accepts(string text) => text is "0" or "1";
        public override object Read(string text, RequestContext context) => text == "1";
    }

    sealed class Choice(Type type) : Field
    {
        /// <summary>
        /// Keyed by decimal value, so a request sends "2" and not the member's name; undefined
        /// values are rejected.
        /// </summary>
        readonly Dictionary<string, object> values = Enum.GetValues(type).Cast<object>().ToDictionary(value => $"{value:D}");

        public override bool Accepts(string text) => values.ContainsKey(text);
        public override object Read(string text, RequestContext context) => values[text];
    }

    class Digits(Type type, bool canBeEmpty = false) : Field
    {
        /// <summary>
        /// Nine digits, at most 999,999,999, keep an int from overflowing in Read.
        /// </summary>
        public override bool Accepts(string text) =>
            IsNumber(text) && (type != typeof(int) || text.Length < 10) || canBeEmpty && text.Length == 0;

        public override object? Read(string text, RequestContext context) =>
            text.Length == 0 ? null : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    sealed class Row(string table) : Digits(typeof(int))
    {
        public override object Read(string text, RequestContext context) =>
            context.Server.Tables.Find(table)?.Find(text) ?? throw Refuse.NotFound;
    }

    sealed class AreaId() : Digits(typeof(int))
    {
        /// <summary>
        /// Searches the context's map, so a field that selects another map must stand before the
        /// area.
        /// </summary>
        public override object Read(string text, RequestContext context) =>
            context.Venue.GetArea((int)base.Read(text, context)!);
    }

    sealed class MapId() : Digits(typeof(int))
    {
        /// <summary>
        /// The assignment also makes this the map for later fields and for a Venue parameter that
        /// no field fills.
        /// </summary>
        public override object Read(string text, RequestContext context) =>
            context.Venue = context.Player.GetVenue((int)base.Read(text, context)!);
    }

    sealed class Activity() : Digits(typeof(int))
    {
        public override object Read(string text, RequestContext context)
        {
            var id = (int)base.Read(text, context)!;
            // An id of 0 finds nothing, even if a venue's Activity is 0.
            return context.Venue = context.Player.Venues.Find(venue => venue.Activity == id && id > 0) ?? throw Refuse.NotFound;
        }
    }
}

/// <summary>The context in which a request's fields are read.</summary>
sealed class RequestContext(Player player)
{
    public Player Player { get; } = player;

    public ServerState Server => Player.Server;

    /// <summary>The map that the request is about: the current one, unless a field names another.</summary>
    public Venue Venue { get; set; } = player.Venue;
}
