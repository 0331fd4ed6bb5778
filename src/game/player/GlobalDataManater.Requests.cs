namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>Request sequence number; the sender increments it after use.</summary>
    public int addId { get; set; } = 1;

    /// <summary>Sends a request with the sequence number as its first field.</summary>
    internal void SendCounted(string code, params ReadOnlySpan<string> fields) => Requests.Post(Counted(code, fields));

    /// <summary>Builds a request with the next sequence number as its first field.</summary>
    internal string[] Counted(string code, params ReadOnlySpan<string> fields) => [code, addId++.ToString(), .. fields];
}
