/*
 * Swaps the materials of each given object for copies whose emission is driven by endless tweens,
 * and remembers the original arrays. End stops the tweens first, then restores the originals or,
 * for ghosts, destroys the objects.
 */
using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>Gives venue objects a pulsing glow until <see cref="End"/> is called.</summary>
sealed class Highlight
{
    const float Seconds = 0.8f;

    /// <summary>Materials with this shader are not highlighted.</summary>
    const string ScreenShader = "Custom/LEDScreen";

    static readonly Color glow = new(0.9f, 0.9f, 0.9f);

    readonly List<(MeshRenderer Renderer, Material[] OriginalMaterials)> highlighted = [];
    readonly List<Tween> tweens = [];
    readonly bool isGhost;

    /// <param name="isGhost">The objects are transparent previews and are destroyed when the highlight ends.</param>
    public Highlight(IEnumerable<SceneObject?> objects, bool isGhost)
    {
        this.isGhost = isGhost;
        // Null entries and objects without a MeshRenderer of their own are skipped.
        foreach (var target in objects)
            if (target.OrNull()?.Get<MeshRenderer>() is { } renderer)
                Add(renderer);
    }

    public void End()
    {
        foreach (var tween in tweens) tween.Stop();
        foreach (var (renderer, originals) in highlighted)
        {
            // The object may have been destroyed while it was highlighted.
            if (!renderer.IsAlive()) continue;
            if (isGhost) renderer.Object.DestroyNow();
            else renderer.SharedMaterials = originals;
        }
    }

    void Add(MeshRenderer renderer)
    {
        // Saved before the swap below, because End puts this array back.
        highlighted.Add((renderer, renderer.SharedMaterials));
        // A renderer without materials gets a new one, so that there is something to glow.
        var own = renderer.SharedMaterials is [_, ..] materials ? materials : [new Material("Highlight")];
        renderer.SharedMaterials =
            [.. own.Select(material => material.Shader == ScreenShader ? material : Glowing(material, renderer))];
    }

    Material Glowing(Material material, MeshRenderer renderer)
    {
        // Works on a copy, so other renderers that share the original do not glow. A ghost's copy
        // also gets alpha 0.6.
        var copy = new Material(material.Name) { Color = isGhost ? material.Color.WithAlpha(0.6f) : material.Color };
        tweens.Add(Tweens.Start(renderer, Seconds, progress => copy.Emission = Color.Mix(Color.Black, glow, progress))
            .Loops(Tween.Forever, backAndForth: true).Unscaled());
        return copy;
    }
}
