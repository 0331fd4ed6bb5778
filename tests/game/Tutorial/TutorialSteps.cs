using Tutorial;

namespace Quarnel.Game.Tests;

static class TutorialSteps
{
    public static readonly GameOptions Guided = new() { Settings = new() { Tester = true, ShowTutorial = true } };

    public static NewTutorialManager Tutor => NewTutorialManager.Instance!;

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
