using Quarnel.Desktop;
using Quarnel.Pack;

var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Quarnel");
var assets = AllContent.Prepare(edit: args.Contains("--edit"));
using var window = new GameWindow(data, 540, 960, assets: assets);
window.Run();
