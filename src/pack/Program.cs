using Quarnel.Pack;

return args is ["check"] ? ContentCheck.Run() : Pack();

static int Pack()
{
    var report = AllContent.Pack();
    foreach (var error in report.Errors) Console.Error.WriteLine(error);
    Console.WriteLine($"{report.Made} packages made");
    return report.Errors.Count == 0 ? 0 : 1;
}
