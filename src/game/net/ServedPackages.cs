using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The packages of a game that gets them from a resource server. The first start copies those that came with the program, so
/// that only what has changed since has to be downloaded.
/// </summary>
sealed class ServedPackages(string server)
{
    readonly ResourceServer resources = new(server);

    /// <summary>Whether the server's packages are for another version of the program.</summary>
    public bool IsOutdated { get; private set; }

    /// <summary>The tables are others than before.</summary>
    public bool HasNewTables { get; private set; }

    public IEnumerator CheckVersion() =>
        Insist(resources.ReadVersionAsync, version => IsOutdated = version != World.Current.Host.AppVersion);

    /// <param name="tell">Hears the progress, from 0 to 1.</param>
    public IEnumerator Unpack(Action<float>? tell = null)
    {
        if (!File.Exists(Path.Combine(GameConfigs.DownloadFolder, ResourceFiles.List)))
        {
            var shipped = Path.GetDirectoryName(GameConfigs.Places.Packages)!;
            yield return Update(path => Task.FromResult<Stream>(File.OpenRead(Path.Combine(shipped, path))), tell);
        }
        UseDownloads();
    }

    /// <param name="tell">Hears the progress, from 0 to 1.</param>
    public IEnumerator Download(Action<float>? tell = null)
    {
        yield return Update(resources.OpenAsync, tell);
        UseDownloads();
    }

    static void UseDownloads() => AssetManager.Instance.InitMode(AssetLoadMode.Bundle, -120, 100);

    IEnumerator Update(Func<string, Task<Stream>> open, Action<float>? tell)
    {
        var update = new ResourceUpdate(open, GameConfigs.DownloadFolder);
        return Insist(
            () => Task.Run(update.RunAsync),
            changed => HasNewTables = changed.Contains(ExcelData.AssetName.ToLowerInvariant()),
            () => tell?.Invoke(update.Progress));
    }

    /// <summary>Does work beside the game. When it fails, the player decides when to try again.</summary>
    static IEnumerator Insist<T>(Func<Task<T>> begin, Action<T> done, Action? eachFrame = null)
    {
        while (true)
        {
            var work = begin();
            while (!work.IsCompleted && World.Current.Host.IsRealTime)
            {
                eachFrame?.Invoke();
                yield return null;
            }
            yield return Wait.For(work);
            if (work.IsCompletedSuccessfully)
            {
                done(work.Result);
                yield break;
            }
            LogUtil_qbt.LogError($"The resource server: {work.Exception?.GetBaseException().Message}");
            var again = false;
            MessageBox.Show("truck", "downloadFailedText", "tryAgainTex", () => again = true);
            yield return Wait.Until(() => again);
        }
    }
}
