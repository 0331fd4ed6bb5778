using Quarnel.Pack;
using Quarnel.Play;

if (args is not [.. { Length: > 0 } words] || words.FirstOrDefault(word => !word.StartsWith("--")) is not { } file)
{
    Console.Error.WriteLine("play FILE [--window]   plays the steps of a file, one a line");
    return 2;
}
var lines = File.ReadAllLines(file).Select(line => line.Split('#')[0].Trim()).ToArray();
var size = lines.FirstOrDefault(line => line.StartsWith("size "))?.Split(' ', StringSplitOptions.RemoveEmptyEntries);
var (width, height) = size is [_, var x, var y] ? (int.Parse(x), int.Parse(y)) : (1080, 1920);
var assets = AllContent.Prepare();
var folder = Directory.CreateTempSubdirectory("quarnel-play-");
try
{
    using var log = new StreamWriter(Path.Combine(folder.FullName, "log.txt"));
    var inWindow = args.Contains("--window");
    using var player = new PlayRunner(() => new Session(folder.FullName, width, height, inWindow, assets), logFile: log);
    for (var i = 0; i < lines.Length; i++)
    {
        if (lines[i] == "" || lines[i].StartsWith("size ")) continue;
        try
        {
            player.Do(lines[i]);
        }
        catch (PlayException error)
        {
            Console.Error.WriteLine($"{file}({i + 1}): {lines[i]}: {error.Message}");
            return 1;
        }
    }
    return 0;
}
finally
{
    folder.Delete(recursive: true);
}
