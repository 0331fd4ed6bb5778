/*
 * Checks how the game starts, from the data folder and packages to the window, the pacing and the
 * login. Some tests run the real program in a child process without a screen and compare its exit
 * code and error output; others call the startup classes directly. Files go to a home directory
 * that is new for each test, because xUnit creates an instance per test. LogIn runs a server and a
 * client on that folder until a player id arrives.
 */
using System.Diagnostics;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;
using Quarnel.Pack.Importers;
using Quarnel.Rules;
using SkiaSharp;

namespace Quarnel.Desktop.Tests;

public sealed class StartupTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("quarnel-startup-").FullName;

    /// <summary>
    /// The started program uses the same folder, because RunGameWithoutScreen passes home as its
    /// configuration directory.
    /// </summary>
    string Folder => Path.Combine(home, "Quarnel");

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public void A_second_game_says_so_and_ends()
    {
        // The child has no screen either, so code 2 instead of 4 also shows that the lock is
        // checked before the window opens.
        using (DataFolder.Lock(Folder)) Assert.Equal((2, StartupException.AlreadyOpen().Message), RunGameWithoutScreen());
        // Locking again proves that neither the first owner nor the refused game left the folder
        // locked.
        DataFolder.Lock(Folder).Dispose();
    }

    [Fact]
    public void A_folder_that_cannot_be_written_ends_the_game_with_one_message()
    {
        // File permissions do not stop an administrator, but a file in the folder's place does.
        File.WriteAllText(Folder, "");
        Assert.Equal((3, StartupException.CannotSave(Folder).Message), RunGameWithoutScreen());
    }

    [Fact]
    public void A_missing_screen_ends_the_game_with_one_message()
    {
        var (exitCode, output) = RunGameWithoutScreen();
        Assert.Equal(4, exitCode);
        // The dot matches no line break, so the pattern accepts a single line only.
        Assert.Matches(@"^Quarnel cannot open its window\..*DISPLAY.*\z", output);
    }

    [Theory]
    [InlineData("whole", false)]
    [InlineData("who", true)]
    [InlineData(null, true)]
    public void A_published_game_names_a_package_that_is_cut_off_or_missing(string? content, bool isDamaged)
    {
        // The list describes "tips" by the bytes of "whole", so a file with three of them, or no
        // file, must be reported.
        File.WriteAllText(Path.Combine(home, ResourceFiles.List), $"{AssetInfo.Of("tips", "whole"u8)}\n");
        if (content != null) File.WriteAllText(Path.Combine(home, "tips"), content);

        var problem = Record.Exception(new ShippedPackages(home).RequireAll);

        Assert.Equal(isDamaged ? StartupException.DamagedFile("tips").Message : null, problem?.Message);
    }

    [Fact]
    public void A_published_game_names_its_index_or_a_loaded_package_with_altered_bytes_but_plays_without_a_sound()
    {
        Directory.CreateDirectory(Path.Combine(home, "audios"));
        File.WriteAllText(Path.Combine(home, "audios/click"), "altered");
        File.WriteAllText(Path.Combine(home, ResourceFiles.List), $"{AssetInfo.Of(AssetIndex.FileName, "whole"u8)}\n");
        // The changed byte keeps the length at five, so comparing sizes would not find it.
        File.WriteAllText(Path.Combine(home, AssetIndex.FileName), "who1e");
        File.WriteAllText(Path.Combine(home, "level1"), "altered");
        var packages = new ShippedPackages(home);
        var folder = new PackageFolder(home, packages.ReportDamage);

        Assert.Equal(StartupException.DamagedFile(AssetIndex.FileName).Message, Record.Exception(packages.RequireAll)?.Message);
        Assert.Throws<InvalidDataException>(() => folder.Load("audios/click"));
        // This must not throw although the sound failed to load; the failed level below makes the
        // same call throw.
        packages.RequireIntact();
        Assert.Throws<InvalidDataException>(() => folder.Load("level1"));
        Assert.Equal(StartupException.DamagedFile("level1").Message, Record.Exception(packages.RequireIntact)?.Message);
    }

    [Theory]
    [InlineData("It cannot write to the folder /home/a/b.")]
    [InlineData("/home/a_folder_name_that_is_longer_than_a_whole_line/b")]
    public void The_problem_window_shows_the_whole_message_within_its_width(string message)
    {
        using var typeface = FontImporter.OpenInter();
        using var font = new SKFont(typeface, size: 20);

        var lines = ProblemWindow.Wrap(message, font, width: 200);

        Assert.Equal(message.Replace(" ", ""), string.Concat(lines).Replace(" ", ""));
        // The long path has no space and must be split inside a word; the lower bound rules out
        // empty lines.
        Assert.All(lines, line => Assert.InRange(font.MeasureText(line), 1, 200));
    }

    [Theory]
    [InlineData("settings.json")]
    [InlineData("settings.json*")]
    public void The_hotel_survives_emptied_settings(string files)
    {
        var first = LogIn();
        foreach (var file in Directory.GetFiles(Folder, files)) File.WriteAllText(file, "");
        // The first login after the damage must find the old player, and the second shows that it
        // left usable files behind.
        Assert.Equal(first, LogIn());
        Assert.Equal(first, LogIn());
    }

    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1920, 1080)]
    [InlineData(3840, 2160)]
    [InlineData(1080, 2400)]
    public void The_first_window_fills_the_screen_and_leaves_room_for_title_and_task_bar(int width, int height)
    {
        var window = NativeWindow.FitTo(width, height);
        Assert.InRange(window.X, 0, width - window.Width);
        Assert.InRange(window.Y, 32, height - window.Height - 48);
        // On a screen 768 high, 688 remain between the margins of 32 and 48, about 0.896 of the
        // height. A narrow screen is limited by its width instead.
        Assert.True(window.Height > 0.88 * height || window.Width > 0.98 * width);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_game_fills_the_window_and_clicks_land_on_its_pixels(float scale)
    {
        var window = new WindowPixels(new(540, 960), scale);
        Assert.Equal(new CanvasArea(Vector2.Zero, new Vector2(540, 960) * scale), Canvases.ViewportIn(window.Size));
        // The window counts y downwards and the pixels upwards: 960 - 100 = 860, then times the
        // scale.
        Assert.Equal(new Vector2(100, 860) * scale, window.At(new(100, 100)));
    }

    [Fact]
    public void The_pacer_sleeps_between_frames_and_does_not_count_that_as_work()
    {
        var pacer = new FramePacer();
        pacer.Wait(FramePacer.MaxRate(isMinimized: true, isSoftwareRendered: false, refreshRate: 144));
        Assert.True(pacer.FrameSeconds > 0.09f);
        Assert.True(pacer.WorkSeconds < pacer.FrameSeconds);
    }

    /// <summary>Starts the game as the program does, and returns the id of the player that it gets.</summary>
    string LogIn()
    {
        var assets = AllContent.Prepare();
        var host = new SilentHost(Folder) { Settings = new SettingsStore(Path.Combine(Folder, "settings.json")) };
        using var server = OwnServer.Start(Folder, assets);
        using var client = new GameClient(host, seed: 1, assets);
        OwnServer.StartClient(server, client, new ClientSettings());
        // The client needs frames to handle the login reply, so the loop keeps stepping it; the
        // time limit turns a lost reply into a failure instead of a hang.
        for (var waited = Stopwatch.StartNew(); GlobalDataManater.Instance.m_playerId == ""; Thread.Sleep(1))
        {
            Assert.True(waited.Elapsed.TotalSeconds < 30, "No login reply arrived");
            client.World.Frame(0.001f);
        }
        return GlobalDataManater.Instance.m_playerId;
    }

    (int ExitCode, string Output) RunGameWithoutScreen()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only on Linux do environment variables select the folder and the screen");
        var start = new ProcessStartInfo("dotnet", [typeof(GameWindow).Assembly.Location]) { RedirectStandardError = true };
        start.Environment["XDG_CONFIG_HOME"] = home;
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        using var game = Process.Start(start)!;
        // Reading comes before waiting: a child that fills the pipe would block, and WaitForExit
        // would not return.
        var output = game.StandardError.ReadToEnd();
        game.WaitForExit();
        return (game.ExitCode, output.Trim());
    }
}
