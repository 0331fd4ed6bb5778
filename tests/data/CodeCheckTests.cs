using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;

namespace Quarnel.Data.Tests;

public sealed class CodeCheckTests
{
    static readonly string packages = Pack();

    [Fact]
    public void Everything_that_the_game_names_exists() => Assert.Empty(ContentCheck.Code(packages, typeof(GameClient).Assembly));

    [Fact]
    public void Wrong_names_are_found_however_they_reach_the_lookup()
    {
        string[] expected =
        [
            "AudioClip \"noSoundInArray\"", "cue with a sound \"noCue\"", "Sprite \"noSpriteInLambda\"", "Sprite \"ui_select\"",
            "Template \"NoTemplate\"", "text \"noTextIfFalse\"", "text \"noTextIfTrue\"", "text \"noTextInSwitch\"",
        ];

        var errors = ContentCheck.Code(packages, typeof(WrongNames).Assembly).Select(error => error.Split("there is no ")[1]);

        Assert.Equal(expected.Order(), errors.Order());
    }

    static string Pack()
    {
        AllContent.Pack();
        return AllContent.PackagesOf(AllContent.RequireFolder());
    }

    sealed class NoTemplate : Component;

    /// <summary>Never runs; only its compiled code is checked.</summary>
    static class WrongNames
    {
        static readonly string[] sounds = ["ui_select", "noSoundInArray"];

        public static Action Use(int index)
        {
            LocalizationManager.GetUIText(index > 0 ? "noTextIfTrue" : "noTextIfFalse");
            LocalizationManager.GetUIText(KeyOf(index));
            LocalizationManager.GetUIText("computed" + index);
            GameConfigs.GetAudioPath(sounds[index]);
            Cues.Play("noCue");
            Create<NoTemplate>();
            ShowLater("diamond");
            ShowLater("ui_select");
            return ShowLater("noSpriteInLambda");
        }

        static string KeyOf(int index) => index switch
        {
            0 => "receive",
            _ => "noTextInSwitch",
        };

        static void Create<T>(string? template = null) => GameConfigs.GetUIPath(template ?? typeof(T).Name);

        static Action ShowLater(string sprite) => () => AssetManager.Instance.Find<Sprite>(sprite);
    }
}
