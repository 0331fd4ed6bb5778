using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>Makes things of the venue glow up and down until it ends.</summary>
sealed class Highlight
{
    const float Seconds = 0.8f;

    /// <summary>A screen keeps its own light.</summary>
    const string Screen = "Custom/LEDScreen";

    static readonly Color glow = new(0.9f, 0.9f, 0.9f);

    readonly List<(MeshRenderer Renderer, Material[] Before)> things = [];
    readonly List<Tween> tweens = [];
    readonly bool isGhost;

    /// <param name="isGhost">The things are transparent and only there to be looked at: they go when the highlight ends.</param>
    public Highlight(IEnumerable<SceneObject?> objects, bool isGhost)
    {
        this.isGhost = isGhost;
        foreach (var thing in objects)
            if (thing.OrNull()?.Get<MeshRenderer>() is { } renderer)
                Add(renderer);
    }

    public void End()
    {
        foreach (var tween in tweens) tween.Stop();
        foreach (var (renderer, before) in things)
        {
            if (!renderer.IsAlive()) continue;
            if (isGhost) renderer.Object.DestroyNow();
            else renderer.SharedMaterials = before;
        }
    }

    void Add(MeshRenderer renderer)
    {
        things.Add((renderer, renderer.SharedMaterials));
        var own = renderer.SharedMaterials is [_, ..] worn ? worn : [new Material("Highlight")];
        renderer.SharedMaterials =
            [.. own.Select(material => material.Shader == Screen ? material : Glowing(material, renderer))];
    }

    Material Glowing(Material material, MeshRenderer renderer)
    {
        var copy = new Material(material.Name) { Color = isGhost ? material.Color.WithAlpha(0.6f) : material.Color };
        tweens.Add(Tweens.Start(renderer, Seconds, part => copy.Emission = Color.Mix(Color.Black, glow, part))
            .Loops(-1, backAndForth: true).Unscaled());
        return copy;
    }
}
