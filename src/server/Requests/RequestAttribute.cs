namespace Quarnel.Server;

/// <summary>
/// Makes a method answer a request. The fields are named in their order: a parameter of the method, a text that must
/// stand there (it begins with a digit), "counter" for the client's running number, "activity" for the activity whose map
/// is meant, or "_" for what nobody reads. Several methods may answer one code; the first whose fields fit does.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class RequestAttribute(string code, string fields = "") : Attribute
{
    public string Code { get; } = code;

    public string Fields { get; } = fields;

    /// <summary>Silent requests are refused in silence, except where this is set.</summary>
    public bool TellsRefusal { get; init; }
}

/// <summary>The parameter is the row of this table whose id the field names.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
sealed class RowAttribute(string table) : Attribute
{
    public string Table { get; } = table;
}

/// <summary>
/// Runs a method once a second of server time: for every player who is connected, or once when it takes no player.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class EverySecondAttribute : Attribute;
