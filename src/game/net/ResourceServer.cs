using Quarnel.Rules;

namespace Quarnel;

/// <summary>Client of the web server that hosts the latest packages.</summary>
sealed class ResourceServer(string address)
{
    static readonly HttpClient web = new() { Timeout = TimeSpan.FromSeconds(15) };

    /// <summary>The game version that the server's packages are built for.</summary>
    public async Task<string> ReadVersionAsync() =>
        (await web.GetStringAsync(Address(ResourceFiles.Version)).ConfigureAwait(false)).Trim();

    public Task<Stream> OpenAsync(string path) => web.GetStreamAsync(Address(path));

    Uri Address(string path) => new(new Uri(address), string.Join('/', path.Split('/').Select(Uri.EscapeDataString)));
}
