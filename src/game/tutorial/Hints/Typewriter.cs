using System.Collections;
using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Reveals texts character by character. Only the latest one can be stopped.</summary>
sealed class Typewriter
{
    const string ColorEnd = "</color>";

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
        var shown = 0;
        var due = 0f;
        while (shown < text.Length)
        {
            yield return null;
            due += World.Current.Time.RealDelta * charactersPerSecond;
            while (shown < Math.Min((int)due, text.Length)) shown = NextStop(text, shown);
            due = Math.Max(due, shown);
            label.OrNull()?.Text = text[..shown];
        }
        onDone?.Invoke();
    }

    /// <summary>A colored run appears in one step, together with its tags.</summary>
    static int NextStop(string text, int index) =>
        text[index] == '<' && text.IndexOf(ColorEnd, index, StringComparison.Ordinal) is >= 0 and var end
            ? end + ColorEnd.Length
            : index + 1;
}
