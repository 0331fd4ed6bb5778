using Quarnel.Rules;

namespace Quarnel;

/// <summary>The web server with the newest packages.</summary>
sealed class ResourceServer(string address)
{
    static readonly HttpClient web = new() { Timeout = TimeSpan.FromSeconds(15) };

    /// <summary>The version of the program that its packages are for.</summary>
    public async Task<string> ReadVersionAsync() =>
        (await web.GetStringAsync(Address(ResourceFiles.Version)).ConfigureAwait(false)).Trim();

    public Task<Stream> OpenAsync(string path) => web.GetStreamAsync(Address(path));

    Uri Address(string path) => new(new Uri(address), string.Join('/', path.Split('/').Select(Uri.EscapeDataString)));
}
