/*
 * Tests the checks that read compiled code for names of assets, texts, tables and columns that
 * don't exist. The game's own assembly must give no errors. The nested WrongNames class holds
 * deliberate mistakes in this test assembly, and the expected lists must match them exactly.
 * Adding a lookup with a literal name anywhere in this assembly can therefore change the results.
 */
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;
using Quarnel.Pack.Check;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Data.Tests;

public sealed class CodeCheckTests
{
    /// <summary>
    /// Packing happens once, when the class is first used, and must come before ContentCheck.Code,
    /// which looks the names up in these packages.
    /// </summary>
    static readonly string packages = Pack();

    [Fact]
    public void Everything_that_the_game_names_exists()
    {
        Assert.Empty(ContentCheck.Code(packages, typeof(GameClient).Assembly));
        Assert.Empty(ContentCheck.TableUses(AllContent.RequireFolder()));
    }

    [Fact]
    public void Wrong_names_are_found_however_they_reach_the_lookup()
    {
        // "ui_select" is expected as a missing sprite only, because it does exist as a sound. The
        // names that exist, "receive" and "diamond", must not appear, nor may the text key that is
        // computed at run time.
        string[] expected =
        [
            "AudioClip \"noSoundInArray\"", "cue with a sound \"noCue\"", "Sprite \"noSpriteInLambda\"", "Sprite \"ui_select\"",
            "Template \"NoTemplate\"", "text \"noTextIfFalse\"", "text \"noTextIfTrue\"", "text \"noTextInSwitch\"",
        ];

        // Keeps what follows "there is no ", which drops the location in the code. An error
        // without that phrase would make the index fail, and so the test.
        var errors = ContentCheck.Code(packages, typeof(WrongNames).Assembly).Select(error => error.Split("there is no ")[1]);

        Assert.Equal(expected.Order(), errors.Order());
    }

    [Fact]
    public void Wrong_tables_and_columns_are_found()
    {
        string[] expected =
        [
            "column \"area_id\" in CardBox", "column \"noColumn\" in any table", "column \"zuann\" in CardBox",
            "table \"CardBoxx\"",
        ];

        var tables = GameTables.Load(AllContent.RequireFolder());
        var check = new TableUseCheck(typeof(WrongNames).Assembly, tables);
        var errors = check.Errors().Select(error => error.Split("there is no ")[1]);

        // Compared without sorting, unlike the test above, so the order in which Errors returns
        // its results is part of what is tested.
        Assert.Equal(expected, errors);
    }

    static string Pack()
    {
        AllContent.Pack();
        return AllContent.PackagesOf(AllContent.RequireFolder());
    }

    /// <summary>
    /// Create uses the name of this type as the template name, so renaming the type changes the
    /// expected error.
    /// </summary>
    sealed class NoTemplate : Component;

    /// <summary>Never runs; only its compiled code is checked.</summary>
    static class WrongNames
    {
        /// <summary>
        /// The index is known only at run time, so the check has to consider every element of the
        /// array.
        /// </summary>
        static readonly string[] sounds = ["ui_select", "noSoundInArray"];

        public static Action Use(int index)
        {
            LocalizationManager.GetUIText(index > 0 ? "noTextIfTrue" : "noTextIfFalse");
            LocalizationManager.GetUIText(KeyOf(index));
            // A concatenated key has no fixed value to look up, so it must not be reported.
            LocalizationManager.GetUIText("computed" + index);
            GameConfigs.GetAudioPath(sounds[index]);
            Cues.Play("noCue");
            Create<NoTemplate>();
            ShowLater("diamond");
            ShowLater("ui_select");
            return ShowLater("noSpriteInLambda");
        }

        /// <summary>
        /// The row's table must be followed through locals, Where and First. That is why "area_id"
        /// is wrong on a CardBox row yet accepted on a SceneArea row. The table of the unknown
        /// parameter can't be told, so its column is sought in all tables.
        /// </summary>
        public static int Read(ExcelData tables, RowData unknown)
        {
            var box = tables.Row("CardBox", 3);
            var first = tables.Rows("CardBox").Where(row => row.Int("id") > 0).First();
            return tables.Row("CardBoxx", 3).Int("zuan") + box.Int("zuan") + box.Int("zuann") + unknown.Int("noColumn")
                + first.Int("area_id") + tables.Rows("SceneArea")[0].Int("area_id");
        }

        static string KeyOf(int index) => index switch
        {
            0 => "receive",
            _ => "noTextInSwitch",
        };

        static void Create<T>(string? template = null) => GameConfigs.GetUIPath(template ?? typeof(T).Name);

        /// <summary>
        /// The name reaches Find only as a captured variable inside the lambda, so the check must
        /// trace it back to the callers' arguments.
        /// </summary>
        static Action ShowLater(string sprite) => () => AssetManager.Instance.Find<Sprite>(sprite);
    }
}
