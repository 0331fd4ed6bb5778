using Quarnel.Desktop;

var data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Quarnel");
using var window = new GameWindow(data, 540, 960);
window.Run();
