using Quarnel.Desktop;
using Quarnel.Pack;

var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Quarnel");
var assets = AllContent.Prepare(edit: args.Contains("--edit"));
var quality = args.SkipWhile(argument => argument != "--quality").Skip(1).FirstOrDefault();
using var window = new GameWindow(data, 540, 960, assets: assets, quality: quality);
window.Run();
