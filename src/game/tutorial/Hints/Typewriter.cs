using System.Collections;
using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>
/// Reveals texts character by character. The label holds the whole text from the start, so its words stay in place. Only the
/// latest text can be stopped.
/// </summary>
sealed class Typewriter
{
    Routine? ShowWordsRoutine;

    public void Type(Label label, string text, Action? onDone, float charactersPerSecond) =>
        ShowWordsRoutine = CoroutineManager.Instance.StartRoutine(ShowWordsDelay(label, text, onDone, charactersPerSecond));

    public void Stop()
    {
        ShowWordsRoutine?.Stop();
        ShowWordsRoutine = null;
    }

    static IEnumerator ShowWordsDelay(Label label, string text, Action? onDone, float charactersPerSecond)
    {
        label.Text = text;
        label.LettersShown = 0;
        var letters = label.Run.Glyphs.Count;
        for (var typed = 0f; typed < letters;)
        {
            yield return null;
            typed += World.Current.Time.RealDelta * charactersPerSecond;
            label.OrNull()?.LettersShown = (int)typed;
        }
        label.OrNull()?.LettersShown = int.MaxValue;
        onDone?.Invoke();
    }
}
