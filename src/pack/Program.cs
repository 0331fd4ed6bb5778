using Quarnel.Pack;
using Quarnel.Pack.Sounds;

return args switch
{
    [] => Pack(),
    ["check"] => ContentCheck.Run(),
    ["sound", var name, var file] => WaveFile.Save(name, file),
    _ => Explain(),
};

static int Pack()
{
    var report = AllContent.Pack();
    foreach (var error in report.Errors) Console.Error.WriteLine(error);
    Console.WriteLine($"{report.Made} packages made");
    return report.Errors.Count == 0 ? 0 : 1;
}

static int Explain()
{
    Console.WriteLine("""
        (nothing)            packs what has changed in the content folder
        check                looks for mistakes in the tables and templates
        sound NAME FILE.wav  saves one sound, to hear it alone
        """);
    return 1;
}
