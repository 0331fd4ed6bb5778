/*
 * Over looks up the region's collider and the marker, and creates an instance only if both exist.
 * The constructor fits the marker to the collider's bounds and starts the blinking, which runs
 * until End hides the marker again.
 */
using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>Places the scene's "SelectRegion" marker over a region and makes it blink.</summary>
sealed class RegionHighlight
{
    const float Seconds = 0.6f;

    readonly SceneObject marker;
    readonly Tween blink;

    RegionHighlight(SceneObject marker, Box region)
    {
        this.marker = marker;
        // Centred in X and Z, but at the bottom of the region's bounds in Y.
        marker.Transform.Position = region.Center with { Y = region.Min.Y };
        marker.Transform.LocalScale = region.Size with { Y = 1 };
        marker.SetActive(true);
        // Collected after SetActive, since this search does not ask for inactive objects.
        var materials = marker.GetAllBelow<MeshRenderer>().SelectMany(renderer => renderer.Materials).ToArray();
        blink = Tweens.Start(marker, Seconds, Blink).Loops(Tween.Forever, backAndForth: true).Unscaled();

        void Blink(float progress)
        {
            // Alpha goes from 0.75 at progress 0 through 0.5 halfway to 0.25 at 1.
            foreach (var material in materials) material.Color = material.Color.WithAlpha(0.75f - 0.5f * progress);
        }
    }

    /// <summary>Returns null if the marker or the region is not in the scene.</summary>
    public static RegionHighlight? Over(string regionName)
    {
        var scenes = World.Current.Scenes;
        var region = scenes.Active.Roots.SelectMany(root => root.GetAllBelow<Collider>())
            .FirstOrDefault(collider => collider.Name == regionName && collider.Object.Tag == "Region");
        // End leaves the marker inactive, so the search must include inactive objects.
        var marker = scenes.Find("SelectRegion", includeInactive: true);
        return region == null || marker == null ? null : new(marker, region.Bounds);
    }

    public void End()
    {
        blink.Stop();
        if (marker.IsAlive()) marker.SetActive(false);
    }
}
