/*
 * Plays the opening comic page by page and fires RoleAndStoryFinish at its end. ShowPage reveals
 * the pictures in order, waiting for each caption to close, then fades the page and calls
 * SkipStep. Taps and the skip button enter the same flow: a tap closes the caption or, during the
 * fade, turns the page. m_curStep selects the page and its paper, and SkipStep is the one place
 * that advances it.
 */
using System.Collections;
using System.Numerics;
using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>The comic that a new player reads before the level loads. A tap skips a caption; the button, a page.</summary>
public sealed class TutorialStory : Component
{
    const float StepStateTime = 2, PaperFadeSeconds = 0.3f;
    const float MusicVolume = 0.6f;
    const float RingScale = 1.5f, RingSeconds = 0.5f, RingFadeDelaySeconds = 0.2f;

    /// <summary>
    /// Shares its index with papers, so every page needs a paper at the same position.
    /// </summary>
    public RectTransform[] pages = [];

    /// <summary>The paper of each page, which takes the taps.</summary>
    public Button[] papers = [];

    public Button skipButton = null!;
    public Image ring = null!;

    List<StoryPicture> m_picArr = [];
    int m_curStep;
    /// <summary>
    /// m_changingStep is true while a finished page lingers and fades; m_isFinish stays true once
    /// the story has ended.
    /// </summary>
    bool m_changingStep, m_isFinish;
    Tween? ringMotion;

    protected override void Start()
    {
        World.Time.Scale = 1;
        if (Saved.isMusicOn) AudioMannager.SetMusicVolume(MusicVolume);
        skipButton.Clicked = SkipStep;
        foreach (var paper in papers) paper.Clicked = NextPic;
        foreach (var page in pages) SetScreenRate(page);
        StartRoutine(ShowPage());
    }

    protected override void OnDestroy() => Cues.SetAudioValue();

    /// <summary>Pages are centered, so only a screen that is too short needs fitting.</summary>
    void SetScreenRate(Transform page) =>
        page.LocalScale *= Math.Min(1, World.Service<Canvases>().Size.Y / Canvases.DesignHeight);

    IEnumerator ShowPage()
    {
        papers[m_curStep].Object.SetActive(true);
        papers[m_curStep].Get<CanvasGroup>()!.FadeTo(1, PaperFadeSeconds);
        m_picArr = pages[m_curStep].Object.GetAllBelow<StoryPicture>(includeInactive: true);
        foreach (var picture in m_picArr)
        {
            yield return picture.ShowPic();
            picture.ShowWords();
            // A picture without words leaves its caption alone, and HideWords switches it off, so
            // either way the next picture follows.
            yield return Wait.Until(() => !picture.caption.Object.ActiveSelf);
        }
        // The last page is not faded; it stays visible when the story ends.
        if (m_curStep < pages.Length - 1) yield return FadePage();
        SkipStep();
    }

    IEnumerator FadePage()
    {
        m_changingStep = true;
        foreach (var picture in m_picArr) picture.sparkles?.SetActive(false);
        yield return StepStateTime;
        foreach (var picture in m_picArr) picture.Get<CanvasGroup>()!.FadeTo(0, StoryPicture.PicAppearTime);
        yield return StoryPicture.PicAppearTime;
    }

    void NextPic()
    {
        ShowClickEffect();
        if (m_changingStep) SkipStep();
        else m_picArr.ForEach(picture => picture.HideWords());
    }

    /// <summary>Turns the page, or ends the story on the last one.</summary>
    void SkipStep()
    {
        if (m_isFinish) return;
        // Stops a ShowPage that is still running, or two pages would play at once. When ShowPage
        // itself calls this, it has nothing left to do.
        StopRoutines();
        m_picArr.ForEach(picture => picture.HideWords());
        m_changingStep = false;
        // With three pages this becomes true at index 2, before the index could run past the
        // array.
        m_isFinish = m_curStep == pages.Length - 1;
        if (m_isFinish)
        {
            skipButton.Object.SetActive(false);
            Bus.Fire(Msg.RoleAndStoryFinish);
            return;
        }
        // Destroys the old page and then advances the index, which ShowPage reads when it starts.
        pages[m_curStep++].Object.Destroy();
        StartRoutine(ShowPage());
    }

    void ShowClickEffect()
    {
        // A quick second tap restarts the ring, so the earlier motion must not go on changing its
        // size and color.
        ringMotion?.Stop();
        ring.Transform.Position = new Vector3(World.Service<Canvases>().FromScreen(World.Service<Input>().Pointer), 0);
        ring.Transform.LocalScale = Vector3.Zero;
        ring.Color = Color.White;
        ring.Object.SetActive(true);
        ringMotion = Tweens.Sequence(this)
            .Append(ring.Transform.ScaleTo(RingScale, RingSeconds))
            .Insert(RingFadeDelaySeconds, ring.FadeTo(0, RingSeconds));
    }
}
