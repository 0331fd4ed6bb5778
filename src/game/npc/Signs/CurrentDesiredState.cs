/*
 * Shows a wish as an icon in a bubble that follows a person and then removes itself. SetStateInit
 * picks the icon, has a VenueAnchor follow the role and starts Unfold, which reveals two clouds
 * and the bubble in timed steps and ends in StartDel. Exit is the other way out and reaches
 * StartDel through a scale tween.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

public enum DesiredState { NotHappy, Happy, Hungry, WantToGamble, ChangeTheChip, DrinkCoffee, Angry, GoToVipRoom, Leave }

/// <summary>A thought bubble in the HUD that shows a guest's wish for a few seconds. The game never shows it.</summary>
public sealed class CurrentDesiredState : Component
{
    const float offsetUp = 2.2f, StepSeconds = 0.3f, ShowSeconds = 3;

    static readonly Dictionary<DesiredState, string> icons = new()
    {
        [DesiredState.NotHappy] = "icon_tips_bkx",
        [DesiredState.Happy] = "icon_tips_dy",
        [DesiredState.Hungry] = "icon_tips_cf",
        [DesiredState.WantToGamble] = "icon_tips_dp",
        [DesiredState.ChangeTheChip] = "icon_tips_hcm",
        [DesiredState.DrinkCoffee] = "icon_tips_hj",
        [DesiredState.Angry] = "icon_tips_qf",
        [DesiredState.GoToVipRoom] = "icon_tips_myvipf",
        [DesiredState.Leave] = "icon_tips_lk",
    };

    public Image curStateImg = null!;

    /// <summary>The two small clouds that lead up to the bubble, and the bubble.</summary>
    public RectTransform animationImag0 = null!, animationImag1 = null!, shakeRcTf = null!;

    public void SetStateInit(DesiredState state, Transform role)
    {
        // A state without an entry in icons keeps the sprite that the image already has, so a new
        // state needs an icon there too.
        if (icons.TryGetValue(state, out var icon)) curStateImg.ShowSprite(icon);
        Object.GetOrAdd<VenueAnchor>().Follow(role, Vector3.UnitY * offsetUp);
        Transform.SetAsFirstSibling();
        StartRoutine(Unfold());
    }

    public void Exit() => Transform.ScaleTo(1, 1).OnComplete(StartDel);

    public void StartDel() => Object.Destroy();

    static void Grow(Transform cloud, float scale)
    {
        cloud.Object.SetActive(true);
        // Starts from zero so that the tween has a size to grow from.
        cloud.LocalScale = Vector3.Zero;
        cloud.ScaleTo(scale, StepSeconds);
    }

    /// <summary>
    /// Timeline in seconds from the start: clouds at 0 and 0.3, bubble at 0.6, punch of the three
    /// parts at 0.9, removal at 3.9.
    /// </summary>
    IEnumerator Unfold()
    {
        Transform[] parts = [animationImag0, animationImag1, shakeRcTf];
        foreach (var part in parts) part.Object.SetActive(false);
        Grow(animationImag0, 0.2f);
        yield return StepSeconds;
        Grow(animationImag1, 0.4f);
        yield return StepSeconds;
        shakeRcTf.Object.SetActive(true);
        yield return StepSeconds;
        foreach (var part in parts) part.PunchScale(new(0.2f, 0.2f, 0), 1, vibrato: 6);
        yield return ShowSeconds;
        StartDel();
    }
}
