using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The message boxes that inform the player of problems with the saved game.</summary>
public static class SaveDialogs
{
    const string WarningSprite = "ledger_warning";

    public static void Show(SaveNotice notice)
    {
        var (sprite, text) = notice.Kind switch
        {
            SaveNotice.Failing => (WarningSprite, "saveFailingText"),
            SaveNotice.Recovered => ("check", "saveRecoveredText"),
            SaveNotice.Restored => (WarningSprite, "saveRestoredText"),
            SaveNotice.Reset => (WarningSprite, "saveResetText"),
            _ => throw new FormatException($"Unknown save notice {notice.Kind}."),
        };
        MessageBox.Show(sprite, text, "saveNoticeButton", () => { });
    }

    /// <summary>Saves and quits. If saving fails, the player chooses between trying again and quitting anyway.</summary>
    public static void SaveAndQuit(Func<bool> trySave)
    {
        var host = World.Current.Host;
        if (trySave()) host.Quit();
        else MessageBox.Show(
            WarningSprite, "saveBeforeQuitText", "tryAgainTex", () => SaveAndQuit(trySave), "quitAnywayButton", host.Quit);
    }
}
