using System.Text;
using Quarnel.Engine;

namespace Quarnel.Samples;

/// <summary>Tries an OAuth 2.0 authorisation-code exchange. Without an address it sends nothing.</summary>
public sealed class TestPay : Component
{
    public string Address { get; set; } = "";

    public string ClientId { get; set; } = "";

    public string ClientSecret { get; set; } = "";

    public string Code { get; set; } = "";

    /// <summary>The answer holds tokens, so it is not logged.</summary>
    protected override void Start()
    {
        if (Address == "") return;
        var body = $"client_id={ClientId}&redirect_uri=urn:ietf:wg:oauth:2.0:oob&grant_type=authorization_code&code={Code}"
            + $"&client_secret={ClientSecret}";
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, Address);
        request.Content = new StringContent(body, Encoding.UTF8, "application/x-www-form-urlencoded");
        using var response = client.Send(request).EnsureSuccessStatusCode();
        LogUtil_qbt.LogInfo("test post:");
    }
}
