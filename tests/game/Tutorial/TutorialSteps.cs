using Tutorial;

namespace Quarnel.Game.Tests;

static class TutorialSteps
{
    public static readonly GameOptions Guided = new() { Settings = new() { Tester = true, ShowTutorial = true } };

    /// <summary>In canvas units. A hole around a hidden control is a sliver.</summary>
    const float MinLitSize = 60;

    public static NewTutorialManager Tutor => NewTutorialManager.Instance!;

    public static void AssertSomethingIsLit()
    {
        var frame = Tutor.pointer.m_finger.mask.frame;
        if (!frame.Object.IsActive) return;
        var size = frame.Size * frame.LocalScale.X;
        Assert.True(Math.Min(size.X, size.Y) > MinLitSize, $"step {Tutor.CurTutorialId} lights {size}");
    }

    /// <summary>Starts a guide at its last row, which the test rewrites with "column=value" cells.</summary>
    public static GameFixture StartGuide(Action<PlayerSetup>? player, params string[] cells)
    {
        var game = GameFixture.Start(player, Guided with
        {
            ChangeTables = tables =>
            {
                var row = tables.Row(StepRow.Table, "24001")!;
                foreach (var cell in cells.Select(cell => cell.Split('='))) row.Add(cell[0], cell[1]);
            },
        });
        Bus.Fire(Msg.TutorialWeak, "24001");
        return game;
    }
}
