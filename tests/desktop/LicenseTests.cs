/*
 * Compares the packages in the built program's dependency list with the shipped notice, so that a
 * package without an entry fails the test.
 */
using System.Text.Json;
using Quarnel.Rules;

namespace Quarnel.Desktop.Tests;

public sealed class LicenseTests
{
    [Fact]
    public void The_notice_in_a_published_folder_lists_every_package()
    {
        var notice = Path.Combine(ProgramFolder.With("src/desktop")!, "src/desktop/Licenses/NOTICE.txt");
        // A name ends at the first double space; blank lines give an empty name and are dropped.
        var listed = File.ReadLines(notice).Select(line => line.Split("  ")[0]).Where(name => name != "").ToList();
        var program = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Quarnel.Desktop.deps.json"));
        using var dependencies = JsonDocument.Parse(program);
        var packages = dependencies.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(library => library.Value.GetProperty("type").GetString() == "package")
            .Select(library => library.Name).ToList();

        Assert.NotEmpty(packages);
        // Names in the dependency list carry a version, as in "Name/1.2.3", hence the prefix
        // comparison.
        Assert.All(packages, package => Assert.Contains(listed, name => package.StartsWith(name, StringComparison.Ordinal)));
    }
}
