using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The player's head, with the pass level below it and that level's experience as a ring around it.</summary>
public sealed class PassBadge : HudWidget
{
    const float FillSeconds = 0.35f;

    public Button experienceLevelIcoBtn = null!;
    public Image experienceLevelProgressIco = null!, head = null!;
    public Label experienceLevelText = null!;
    public SceneObject levelPill = null!;

    string shownHead = "";
    (int Level, int Experience) shownPass = (-1, -1);
    float shownProgress;
    Tween? fill;

    /// <summary>
    /// The share of the current level's experience that the player has. "MaxExp" counts from the start of the pass.
    /// </summary>
    public static float Progress(int level, int experience)
    {
        var start = MaxExperience(level - 1);
        var span = MaxExperience(level) - start;
        return span > 0 ? Math.Clamp((experience - start) / (float)span, 0, 1) : 1;
    }

    public override void SetUp() =>
        experienceLevelProgressIco.FillAmount = shownProgress = Progress(Player.PassportLevel, Player.PassportExp);

    public override void Refresh()
    {
        if (Changes(ref shownHead, Player.PlayrHeadId)) head.Sprite = Heads.SpriteOf(Player.PlayrHeadId);
        if (!Changes(ref shownPass, (Player.PassportLevel, Player.PassportExp))) return;
        levelPill.SetActive(Player.PassportLevel > 0);
        experienceLevelText.Text = $"{Player.PassportLevel}";
        var progress = Progress(Player.PassportLevel, Player.PassportExp);
        if (progress == shownProgress) return;
        if (progress < shownProgress) experienceLevelProgressIco.FillAmount = 0;
        shownProgress = progress;
        fill?.Stop();
        fill = experienceLevelProgressIco.FillTo(progress, FillSeconds).Unscaled();
    }

    static int MaxExperience(int level) =>
        Tables.Rows("Level", "level", level) is [var row, ..] ? row.Int("MaxExp") : 0;
}
