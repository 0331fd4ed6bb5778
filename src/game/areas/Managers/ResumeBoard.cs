/*
 * Prints résumé entries in turn, title first and then content, through nested routines.
 * StartPrintText may be called at any time, even while an earlier text is still being typed.
 */
using System.Collections;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Types out a manager's résumé letter by letter.</summary>
public sealed class ResumeBoard : Component
{
    const float StartDelaySeconds = 0.4f, SecondsPerLetter = 0.05f;

    public Label roleNameTex = null!;
    public Label[] titleTex = [], contentDescribeTex = [];

    Routine? typing;

    public void StartPrintText(ManagerOffer manager)
    {
        // Otherwise two routines would write to the same labels in turn.
        typing?.Stop();

        // Showing the board again replays its opening animation.
        Object.SetActive(false);
        Object.SetActive(true);
        roleNameTex.Text = manager.Name;
        foreach (var label in titleTex.Concat(contentDescribeTex)) label.Text = "";
        typing = StartRoutine(OneByOnePrint(manager.Resume));
    }

    static IEnumerator Type(Label label, string text)
    {
        // Shows growing prefixes: "abc" appears as "a", "ab", "abc". An empty text ends at once
        // and leaves the label blank.
        for (var length = 1; length <= text.Length; length++)
        {
            yield return SecondsPerLetter;
            label.Text = text[..length];
        }
    }

    IEnumerator OneByOnePrint(string[][] entries)
    {
        yield return StartDelaySeconds;
        foreach (var (index, entry) in entries.Index())
        {
            yield return Type(titleTex[index], entry[0]);
            // An entry without a separator has one part, which then serves as both title and
            // content.
            yield return Type(contentDescribeTex[index], entry[^1]);
        }
    }
}
