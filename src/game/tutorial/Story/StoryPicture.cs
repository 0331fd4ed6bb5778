using System.Collections;
using System.Numerics;
using Quarnel;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Tutorial;

/// <summary>One panel of the opening story, with its caption.</summary>
public sealed class StoryPicture : Component
{
    public const float PicAppearTime = 0.5f;

    const float TextStateTime = 2, CaptionFadeSeconds = 0.2f, CharactersPerSecond = 40;

    public CanvasGroup caption = null!;
    public Label text = null!;
    public SceneObject? sparkles;

    /// <summary>The row of "TutorialStory" whose sound the picture plays; 0 for none.</summary>
    public int Sound { get; set; }

    /// <summary>The row of "TutorialStory" whose caption the picture shows; 0 for none.</summary>
    public int Words { get; set; }

    /// <summary>The offset from which the picture slides to its place.</summary>
    public Vector2 Offset { get; set; }

    public IEnumerator ShowPic()
    {
        if (Tables.Row("TutorialStory", Sound).Text("Sound") is { Length: > 0 } sound)
            Cues.PlayClip(sound);
        Object.SetActive(true);
        var place = Transform.LocalPosition;
        Transform.LocalPosition += new Vector3(Offset, 0);
        Transform.MoveLocal(place, PicAppearTime).Ease(Eases.OutCubic);
        Get<CanvasGroup>()!.Alpha = 0;
        Get<CanvasGroup>()!.FadeTo(1, PicAppearTime);
        yield return PicAppearTime;
    }

    /// <summary>Types the caption, leaves it for a moment and fades it. <see cref="HideWords"/> cuts that short.</summary>
    public void ShowWords()
    {
        if (Words == 0) return;
        caption.Object.SetActive(true);
        text.Text = "";
        var words = Tables.Row("TutorialStory", Words).Localized("");
        UIHelper.ShowWords(text, words, () => After(TextStateTime, Fade), CharactersPerSecond);

        void Fade() => caption.FadeTo(0, CaptionFadeSeconds).OnComplete(() => caption.Object.SetActive(false));
    }

    public void HideWords()
    {
        if (!caption.Object.ActiveSelf) return;
        UIHelper.StopShowWords();
        StopRoutines();
        caption.Object.SetActive(false);
    }
}
