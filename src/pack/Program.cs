using Quarnel.Pack;
using Quarnel.Pack.Layouts;
using Quarnel.Pack.Sounds;
using Quarnel.Rules.Making;

return args switch
{
    [] => Pack(),
    ["check"] => ContentCheck.Run(),
    ["tables", var folder] => WriteTables(folder),
    ["plan", var map, var file, .. var part] => DrawPlan(map, file, Array.ConvertAll(part, float.Parse)),
    ["sound", var name, var file] => WaveFile.Save(name, file),
    ["hotfix", var module, var key] => HotFix.Add(module, key),
    _ => Explain(),
};

static int Pack()
{
    var report = AllContent.Pack();
    foreach (var error in report.Errors) Console.Error.WriteLine(error);
    Console.WriteLine($"{report.Made} packages made");
    return report.Errors.Count == 0 ? 0 : 1;
}

static int WriteTables(string folder)
{
    var tables = GameTables.Load(GameTables.FindContent());
    GameTables.Write(tables, folder);
    Console.WriteLine($"{tables.tables.Count} tables written to {Path.GetFullPath(folder)}");
    return 0;
}

static int DrawPlan(string map, string file, float[] part)
{
    var content = new ContentFolder(AllContent.NeedFolder());
    using var furnished = FurnishedMap.Build($"layouts/{map}.xml", content, GameTables.Load(content.Root));
    PlanDrawing.Save(furnished, file, part);
    return 0;
}

static int Explain()
{
    Console.WriteLine("""
        (nothing)            packs what has changed in the content folder
        check                looks for mistakes in the tables and templates
        tables FOLDER        writes the complete tables, to read in a spreadsheet
        plan MAP FILE.png    draws a map from above: Map1; behind it x, z, width and depth of a part
        sound NAME FILE.wav  saves one sound, to hear it alone
        hotfix MODULE KEY    packs a module (.dll) that mends the game while it runs, signed with a private key (.pem)
        """);
    return 1;
}
