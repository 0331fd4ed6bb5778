/*
 * Tests the download of packages against a resource server that is only a dictionary. Serve fills
 * it with files and a matching list, Open hands them out and notes each path asked for, and
 * UpdateAsync runs a new ResourceUpdate and returns the updated paths in sorted order. What one
 * update leaves for the next is in the download folder, which the tests read or damage between
 * runs.
 */
using System.Text;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class NetPackageTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("quarnel-packages-").FullName;

    /// <summary>The files of the resource server, by path.</summary>
    readonly Dictionary<string, byte[]> served = [];

    readonly List<string> asked = [];

    /// <summary>
    /// Lies one level below home, so a path such as "../escaped" would land in home, where the test
    /// finds it and Dispose removes it.
    /// </summary>
    string Folder => Path.Combine(home, "DownLoad");

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public async Task Only_missing_or_changed_packages_are_downloaded()
    {
        Serve(("tables", "1"), ("atlas/icons", "cash"), ("prefabs/shop", "shop"));
        Assert.Equal(["atlas/icons", "prefabs/shop", "tables"], await UpdateAsync());
        Assert.Empty(await UpdateAsync());

        Serve(("tables", "2"), ("atlas/icons", "cash"), ("prefabs/shop", "shop"));
        // One package is changed on the server, one is missing locally and one is untouched, so
        // two of three must be fetched.
        File.Delete(Path.Combine(Folder, "prefabs/shop"));
        Assert.Equal(["prefabs/shop", "tables"], await UpdateAsync());
        Assert.Equal("2", Held("tables"));

        // Without the local list, existing files are recognised by their content.
        File.Delete(Path.Combine(Folder, ResourceFiles.List));
        Assert.Empty(await UpdateAsync());
    }

    /// <summary>
    /// The bad files are too short, of the right length with wrong content, too long, and absent.
    /// The second can be noticed only by its content.
    /// </summary>
    [Theory]
    [InlineData("cut off")]
    [InlineData("the old content of package b.")]
    [InlineData("longer than the list says, by far longer than that")]
    [InlineData(null)]
    public async Task A_bad_download_changes_nothing_and_the_next_update_resumes(string? arrives)
    {
        Serve(("a", "old a"), ("b", "old b"));
        await UpdateAsync();
        Serve(("a", "new a"), ("b", "the new content of package b."));
        var right = served["Android/b"];
        if (arrives == null) served.Remove("Android/b");
        else served["Android/b"] = Encoding.UTF8.GetBytes(arrives);

        await Assert.ThrowsAnyAsync<Exception>(UpdateAsync);
        // Package a was fine on the server, yet it keeps its old content too: an update replaces
        // all its packages or none.
        Assert.Equal(("old a", "old b"), (Held("a"), Held("b")));

        served["Android/b"] = right;
        asked.Clear();
        Assert.Equal(["a", "b"], await UpdateAsync());
        Assert.Equal(("new a", "the new content of package b."), (Held("a"), Held("b")));
        // Package a counts as updated but is not requested again, so its download must have
        // survived the failed run.
        Assert.DoesNotContain("Android/a", asked);
    }

    [Theory]
    [InlineData("../escaped")]
    [InlineData("inside/../../escaped")]
    [InlineData("/tmp/quarnel-escaped")]
    [InlineData("AssetInfo.txt")]
    [InlineData("")]
    [InlineData("nul\0l")]
    public async Task A_list_cannot_write_outside_the_folder(string path)
    {
        // The paths climb out of the folder, are absolute, name the list itself, are empty or
        // contain a null character. The bad entry is logged and skipped, and the good one still
        // arrives.
        LoggedErrors.Expect("outside the download folder");
        Serve((path, "harm"), ("good", "good"));
        Assert.Equal(["good"], await UpdateAsync());
        var written = Directory.GetFiles(home, "*", SearchOption.AllDirectories);
        Assert.DoesNotContain("harm", written.Select(File.ReadAllText));
        // The absolute path lies outside home, so the search above would miss it.
        Assert.False(File.Exists("/tmp/quarnel-escaped"));
    }

    void Serve(params (string Path, string Text)[] files)
    {
        served.Clear();
        var list = new List<AssetInfo>();
        foreach (var (path, text) in files)
        {
            served["Android/" + path] = Encoding.UTF8.GetBytes(text);
            list.Add(AssetInfo.Of(path, served["Android/" + path]));
        }
        // Written last, so the list wins over a served file of the same name. Its first line is no
        // valid entry and must be skipped.
        served["Android/AssetInfo.txt"] = Encoding.UTF8.GetBytes("a line that is no file\n" + string.Join('\n', list));
    }

    async Task<IEnumerable<string>> UpdateAsync() => (await new ResourceUpdate(Open, Folder).RunAsync()).Order();

    Task<Stream> Open(string path)
    {
        // Downloads may run at the same time, hence the lock. The served files are read without
        // one, so tests change them only between updates.
        lock (asked) asked.Add(path);
        if (!served.TryGetValue(path, out var file)) throw new IOException(path);
        return Task.FromResult<Stream>(new MemoryStream(file));
    }

    string Held(string path) => File.ReadAllText(Path.Combine(Folder, path));
}
