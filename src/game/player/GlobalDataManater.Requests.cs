using Quarnel.Engine;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>Counts requests. Who sends it with a request raises it afterwards.</summary>
    public int addId { get; set; } = 1;

    internal static void Send(params string[] request) => World.Current.ServiceOrNull<IRequestSender>()?.SendMsg(request);

    /// <summary>Sends a request that carries the counter behind its code.</summary>
    internal void SendCounted(string code, params ReadOnlySpan<string> fields) => Send([code, addId++.ToString(), .. fields]);
}
