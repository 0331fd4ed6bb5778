using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The tray of less common buttons, which slides out from under its toggle.</summary>
public sealed class FeatureColumn : HudWidget
{
    const float SlideSeconds = 0.3f;

    /// <summary>Room for the tray's shadow when it is folded away.</summary>
    const float HiddenMargin = 40;

    public RectTransform functionParentTf = null!;
    public Image functionSelectImg = null!, marketIcon = null!;
    public SceneObject newFunctionPromptRt = null!;

    Vector2 unfoldedPosition;
    Tween? slide;

    public bool IsUnfold { get; private set; }

    /// <summary>Where things fly into the vault: its button or, while the tray is folded, the toggle.</summary>
    public RectTransform VaultTarget => IsUnfold ? View.selectMapButton2.Rect : functionSelectImg.Rect;

    Vector2 FoldedPosition => unfoldedPosition + new Vector2(0, functionParentTf.Height + HiddenMargin);

    public override void SetUp() => unfoldedPosition = functionParentTf.AnchoredPosition;

    public void SetUnfolded(bool isUnfold)
    {
        IsUnfold = isUnfold;
        ChangeFunctionSelectImg();
        if (!functionParentTf.Object.ActiveSelf)
        {
            functionParentTf.Object.SetActive(true);
            functionParentTf.AnchoredPosition = FoldedPosition;
        }
        slide?.Stop();
        slide = functionParentTf.MoveAnchored(isUnfold ? unfoldedPosition : FoldedPosition, SlideSeconds).Unscaled()
            .OnComplete(() => functionParentTf.Object.SetActive(isUnfold));
    }

    [HudAction("FunctionSelect")]
    static void Toggle() => View.features.SetUnfolded(!View.features.IsUnfold);

    /// <summary>While the tray is folded, its toggle shows the marks of the buttons inside.</summary>
    [HudDot("FunctionSelect")]
    static bool HidesMark() => View.features is { IsUnfold: false } column && column.functionParentTf.Children.Any(button =>
        button.Object.ActiveSelf && button.Children.Any(mark => mark.Object is { ActiveSelf: true, Name: "Dot" or "New" }));

    /// <summary>Marks the roulette as new until it is tapped.</summary>
    [HudRoute(Msg.TutorialBuildTwice)]
    static void OpenNewFunctionPrompt()
    {
        var prompt = View.features.newFunctionPromptRt;
        prompt.SetActive(true);
        View.selectMapButton1.Clicked += () => prompt.SetActive(false);
    }

    void ChangeFunctionSelectImg() =>
        functionSelectImg.ShowSprite(IsUnfold ? "icon_zjm_xsgnaj" : "icon_zjm_ycgnaj");
}
