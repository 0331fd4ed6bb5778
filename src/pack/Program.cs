/*
 * Picks one command by the number and text of the arguments, and the result of the chosen call
 * becomes the exit code of the process. No arguments means packing; arguments that match no arm
 * print the usage and give 1. The local functions serve commands that need some loading, printing
 * or disposal around the actual work.
 */
using Quarnel.Pack;
using Quarnel.Pack.Layouts;
using Quarnel.Pack.Sounds;
using Quarnel.Rules.Generation;

// Arms are tried from top to bottom. The "--size" form has to stay ahead of the general "sheet"
// form, which matches the same arguments and would take "--size" and the number as paths.
return args switch
{
    [] => Pack(),
    ["check"] => ContentCheck.Run(),
    ["tables", var folder] => WriteTables(folder),
    ["plan", var map, var file, .. var part] => DrawPlan(map, file, Array.ConvertAll(part, float.Parse)),
    ["sheet", var file, "--size", var size, .. var paths] when int.TryParse(size, out var pixels) && pixels > 0 =>
        ContactSheet.Save(file, paths, pixels),
    ["sheet", var file, .. var paths] => ContactSheet.Save(file, paths),
    ["facilities", var file] => FacilityExport.ExportExcel(file),
    ["facilities", var file, var map] => FacilityExport.WriteExcel(file, map),
    ["sound", var name, var file] => WaveFile.Save(name, file),
    ["hotfix", var module, var key] => HotFix.Add(module, key),
    _ => PrintUsage(),
};

// Errors go to the error stream and the count to standard output. A single error makes the exit
// code 1, even if other packages were built.
static int Pack()
{
    var report = AllContent.Pack();
    foreach (var error in report.Errors) Console.Error.WriteLine(error);
    Console.WriteLine($"{report.BuiltCount} packages built");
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
    var content = new ContentFolder(AllContent.RequireFolder());
    // The map is given without folder or extension: Map1 becomes layouts/Map1.xml.
    using var furnished = FurnishedMap.Build($"layouts/{map}.xml", content, GameTables.Load(content.Root));
    PlanDrawing.Save(furnished, file, part);
    return 0;
}

static int PrintUsage()
{
    Console.WriteLine("""
        (nothing)                          packs what has changed in the content folder
        check                              validates the assets, templates, texts, tables and maps
        tables FOLDER                      exports all tables, including generated rows
        plan MAP FILE.png [X Z W D]        draws a top-down plan of a map such as Map1, or of a section of it
        sheet FILE.png [--size N] PATH...  draws a contact sheet of SVG files or of folders in content/pictures
        facilities FILE.xlsx [MAP]         exports the facilities of all layouts, or of one, as a workbook
        sound NAME FILE.wav                exports one sound
        hotfix MODULE KEY                  adds a hot-fix module (.dll) to the content, signed with a private key (.pem)
        """);
    return 1;
}
