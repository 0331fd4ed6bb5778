using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Keeps the packages in sync with a resource server. The first launch copies the shipped packages, so that only later changes
/// are downloaded.
/// </summary>
sealed class ServedPackages(string server)
{
    readonly ResourceServer resources = new(server);

    /// <summary>True if the server's packages are for a different game version.</summary>
    public bool IsOutdated { get; private set; }

    /// <summary>True if the last update replaced the configuration tables.</summary>
    public bool HasNewTables { get; private set; }

    public IEnumerator CheckVersion() =>
        RetryUntilDone(resources.ReadVersionAsync, version => IsOutdated = version != World.Current.Host.AppVersion);

    /// <param name="onProgress">Called with the progress, from 0 to 1.</param>
    public IEnumerator Unpack(Action<float>? onProgress = null)
    {
        if (!File.Exists(Path.Combine(GameConfigs.DownloadFolder, ResourceFiles.List)))
        {
            var shipped = Path.GetDirectoryName(GameConfigs.Locations.Packages)!;
            yield return Update(path => Task.FromResult<Stream>(File.OpenRead(Path.Combine(shipped, path))), onProgress);
        }
        UseDownloads();
    }

    /// <param name="onProgress">Called with the progress, from 0 to 1.</param>
    public IEnumerator Download(Action<float>? onProgress = null)
    {
        yield return Update(resources.OpenAsync, onProgress);
        UseDownloads();
    }

    static void UseDownloads() => AssetManager.Instance.InitMode(AssetLoadMode.Bundle, -120, 100);

    IEnumerator Update(Func<string, Task<Stream>> open, Action<float>? onProgress)
    {
        var update = new ResourceUpdate(open, GameConfigs.DownloadFolder);
        return RetryUntilDone(
            () => Task.Run(update.RunAsync),
            changed => HasNewTables = changed.Contains(ExcelData.AssetName.ToLowerInvariant()),
            () => onProgress?.Invoke(update.Progress));
    }

    /// <summary>Runs a background task. After a failure, shows a message box and retries when the player confirms.</summary>
    static IEnumerator RetryUntilDone<T>(Func<Task<T>> begin, Action<T> done, Action? eachFrame = null)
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
            LogUtil_qbt.LogError($"Resource server request failed: {work.Exception?.GetBaseException().Message}");
            var again = false;
            MessageBox.Show("truck", "downloadFailedText", "tryAgainTex", () => again = true);
            yield return Wait.Until(() => again);
        }
    }
}
