using System.Net;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The files that clients download: the version, the list of assets, the assets. Nothing outside the folder.</summary>
sealed class ResourceFolder(string folder)
{
    readonly string root = Path.GetFullPath(folder);
    readonly string version = Path.GetFullPath(Path.Join(folder, ResourceFiles.Version));
    readonly string packages = Path.GetFullPath(Path.Join(folder, ResourceFiles.Platform)) + Path.DirectorySeparatorChar;

    public async Task AnswerAsync(HttpListenerRequest request, HttpListenerResponse response)
    {
        var path = Find(Uri.UnescapeDataString(request.Url?.AbsolutePath ?? ""));
        if (path == null)
        {
            response.StatusCode = (int)HttpStatusCode.NotFound;
            return;
        }
        await using var file = File.OpenRead(path);
        response.ContentLength64 = file.Length;
        await file.CopyToAsync(response.OutputStream).ConfigureAwait(false);
    }

    /// <summary>The file that an address means, or null.</summary>
    string? Find(string address)
    {
        if (address.Contains('\0')) return null;
        var path = Path.GetFullPath(Path.Join(root, address));
        var isOffered = path == version || path.StartsWith(packages, StringComparison.Ordinal);
        return isOffered && File.Exists(path) ? path : null;
    }
}
