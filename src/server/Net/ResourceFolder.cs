using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Serves the version file, the package list and the packages, and no other file of the folder.</summary>
sealed class ResourceFolder(string folder)
{
    readonly string root = Path.GetFullPath(folder);
    readonly string version = Path.GetFullPath(Path.Join(folder, ResourceFiles.Version));
    readonly string packages = Path.GetFullPath(Path.Join(folder, ResourceFiles.Platform)) + Path.DirectorySeparatorChar;

    public Stream? Find(PageRequest request)
    {
        if (request.Path.Contains('\0')) return null;
        var path = Path.GetFullPath(Path.Join(root, request.Path));
        var isOffered = path == version || path.StartsWith(packages, StringComparison.Ordinal);
        return isOffered && File.Exists(path) ? File.OpenRead(path) : null;
    }
}
