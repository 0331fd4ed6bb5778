namespace Quarnel.Server;

/// <summary>
/// Marks a request handler. The fields are listed in order, each as one of: a parameter name, a literal (starts with a digit),
/// "counter" for the client's sequence number, "activity" for the id of the activity whose map is meant, or "_" for an unused
/// field. Several methods may handle one code; the first whose fields match is called.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class RequestAttribute(string code, string fields = "") : Attribute
{
    public string Code { get; } = code;

    public string Fields { get; } = fields;

    /// <summary>Sends refusals even though the request is a silent one.</summary>
    public bool SendsRefusal { get; init; }
}

/// <summary>Binds the parameter to the row of this table whose id is in the field.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
sealed class RowAttribute(string table) : Attribute
{
    public string Table { get; } = table;
}

/// <summary>
/// Runs a method every second of server time: once for each connected player, or just once if it has no parameter.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class EverySecondAttribute : Attribute;
