/*
 * Polls the player's state: SetUp places the ring without animation, then Refresh compares head
 * and pass with what was last shown and redraws only on a change. PassportDataUpdate animates the
 * ring.
 */
using Quarnel.Engine;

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
    /// <summary>
    /// The fill that the ring has or is moving towards, not its momentary fill during a tween.
    /// </summary>
    float experienceLevelProgress;
    Tween? fill;

    static float Progress => PassLevel.Progress(Player.PassportLevel, Player.PassportExp);

    public override void SetUp() => experienceLevelProgressIco.FillAmount = experienceLevelProgress = Progress;

    public override void Refresh()
    {
        if (Changes(ref shownHead, Player.PlayrHeadId)) head.Sprite = Heads.SpriteOf(Player.PlayrHeadId);
        if (Changes(ref shownPass, (Player.PassportLevel, Player.PassportExp))) PassportDataUpdate();
    }

    void PassportDataUpdate()
    {
        levelPill.SetActive(Player.PassportLevel > 0);
        experienceLevelText.Text = $"{Player.PassportLevel}";
        var progress = Progress;
        if (progress == experienceLevelProgress) return;
        // A drop is taken as a new level: from 0.9 to 0.2, the ring empties and fills up to 0.2
        // instead of running backwards.
        if (progress < experienceLevelProgress) experienceLevelProgressIco.FillAmount = 0;
        experienceLevelProgress = progress;
        // Otherwise two tweens would write the same fill.
        fill?.Stop();
        fill = experienceLevelProgressIco.FillTo(progress, FillSeconds).Unscaled();
    }
}
