using System.Collections;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Keeps the canvas of a loading screen over the next level while that is being built, then fades it out.</summary>
public sealed class LevelCover : Component
{
    /// <summary>Canvas order above everything in the level except tips and message boxes.</summary>
    const int CanvasOrder = 190;

    const float FadeTime = 0.5f, MaxSeconds = 15;

    protected override void Awake()
    {
        World.Scenes.Keep(Object);
        Object.Get<Canvas>()!.Order = CanvasOrder;
        World.Service<DrawList>().IsCovered = true;
        Bus.On(this, Msg.LoadingMapFinish, _ => StartRoutine(ShowLevel()));
        After(MaxSeconds, FadeOut);
    }

    /// <summary>Waits out the level's slow first frame, which would otherwise consume the whole fade.</summary>
    IEnumerator ShowLevel()
    {
        World.Service<DrawList>().IsCovered = false;
        yield return null;
        yield return null;
        FadeOut();
    }

    void FadeOut()
    {
        World.Service<DrawList>().IsCovered = false;
        var cover = Object.GetOrAdd<CanvasGroup>();
        cover.BlocksTouches = false;
        cover.FadeTo(0, FadeTime).Unscaled().OnComplete(Object.Destroy);
    }
}
