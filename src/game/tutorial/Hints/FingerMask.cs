using System.Numerics;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Four dark panels that take all taps and leave a rectangular hole over a target.</summary>
public sealed class FingerMask : Component
{
    public const float CloseInSeconds = 0.5f;

    const float StartScale = 5;

    /// <summary>How far the frame reaches beyond the hole, in canvas units.</summary>
    const float FrameOverhang = 10;

    static readonly Color shade = Color.Parse("04141E");

    public Fill left = null!, right = null!, up = null!, down = null!;

    /// <summary>Rounds the corners of the hole.</summary>
    public RectTransform frame = null!;

    Tween? closeIn;
    bool isDark;
    Vector2 holeSize;
    float scale = 1;

    /// <param name="hole">Center x and y, width and height, in canvas units.</param>
    /// <param name="isAnimated">Whether the hole closes in on the target from a wide view.</param>
    public void Show(Vector4 hole, float alpha, bool isAnimated) =>
        ShowMargins(MarginsAround(hole), hole.AsVector2(), alpha, isAnimated);

    /// <summary>Follows a target without interrupting the animation.</summary>
    public void MoveHole(Vector4 hole) => PlacePanels(MarginsAround(hole));

    /// <param name="margins">The sizes of the left, right, upper and lower panel.</param>
    /// <param name="focus">The canvas point that stays in place while the hole closes in.</param>
    public void ShowMargins(Vector4 margins, Vector2 focus, float alpha, bool isAnimated)
    {
        Object.SetActive(true);
        isDark = alpha > 0;
        PlacePanels(margins);

        closeIn?.Stop();
        Draw(isAnimated ? 0 : 1);
        if (isAnimated) closeIn = Tweens.Start(this, CloseInSeconds, Draw).Unscaled();

        void Draw(float progress)
        {
            scale = float.Lerp(StartScale, 1, progress);
            Transform.LocalScale = new Vector3(scale);
            SizeFrame();
            Transform.LocalPosition = new Vector3(focus * (1 - scale), 0);
            left.Color = right.Color = up.Color = down.Color = shade.WithAlpha(alpha * progress);
        }
    }

    public void Hide()
    {
        closeIn?.Stop();
        Object.SetActive(false);
    }

    Vector4 MarginsAround(Vector4 hole)
    {
        var half = new Vector2(hole.Z, hole.W) / 2;
        var screen = World.Service<Canvases>().Size / 2;
        var before = screen + hole.AsVector2() - half;
        var after = screen - hole.AsVector2() - half;
        return new Vector4(before.X, after.X, after.Y, before.Y);
    }

    void PlacePanels(Vector4 margins)
    {
        margins = Vector4.Max(margins, Vector4.Zero);
        var holeWidth = World.Service<Canvases>().Size.X - margins.X - margins.Y;
        left.Rect.Width = margins.X;
        right.Rect.Width = margins.Y;
        up.Rect.Size = new Vector2(holeWidth, margins.Z);
        down.Rect.Size = new Vector2(holeWidth, margins.W);
        up.Rect.AnchoredPosition = down.Rect.AnchoredPosition = new Vector2(margins.X, 0);
        FrameHole(margins);
    }

    void FrameHole(Vector4 margins)
    {
        holeSize = World.Service<Canvases>().Size - new Vector2(margins.X + margins.Y, margins.Z + margins.W);
        frame.Object.SetActive(isDark && holeSize is { X: > 0, Y: > 0 });
        frame.AnchoredPosition = new Vector2(margins.X - margins.Y, margins.W - margins.Z) / 2;
        SizeFrame();
    }

    /// <summary>Keeps the frame's line as thin while the hole closes in as it is afterwards.</summary>
    void SizeFrame()
    {
        frame.LocalScale = new Vector3(1 / scale);
        frame.Size = holeSize * scale + new Vector2(2 * FrameOverhang);
    }
}
