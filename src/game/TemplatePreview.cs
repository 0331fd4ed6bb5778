using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game;

/// <summary>Previews a single template: a window on a canvas, or anything else lit and framed by the venue camera.</summary>
public static class TemplatePreview
{
    /// <summary>Clears the scene and instantiates the named template. Returns null if it does not exist.</summary>
    public static SceneObject? Show(World world, string name)
    {
        if (world.ServiceOrNull<IAssetFinder>()?.Find(typeof(Template), name) is not Template template) return null;
        foreach (var old in world.Scenes.Active.Roots.ToArray()) old.DestroyNow();
        var shown = template.Create();
        if (shown.Transform is RectTransform)
        {
            var canvas = new SceneObject("Canvas", transform: new RectTransform());
            canvas.Add<Canvas>();
            shown.Transform.SetParent(canvas.Transform, keepWorld: false);
        }
        else if (shown.GetBelow<Camera>() == null)
        {
            AddCameraAndGround(world, shown);
        }
        return shown;
    }

    static void AddCameraAndGround(World world, SceneObject shown)
    {
        // Models and people face +z, away from the camera. Scenes are already laid out for this view.
        if (shown.Get<Renderer>() != null) shown.Transform.LocalAngles = new(0, 180, 0);
        var bounds = shown.GetAllBelow<Renderer>().Select(renderer => renderer.Bounds)
            .DefaultIfEmpty(new Box(-Vector3.One, Vector3.One))
            .Aggregate((a, b) => a.Union(b));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = bounds.Center + new Vector3(-118, 100, -118);
        camera.Transform.LookAt(bounds.Center);
        var (right, up) = (Extent(bounds.Size, camera.Transform.Right), Extent(bounds.Size, camera.Transform.Up));
        camera.Size = MathF.Max(up, right / camera.Aspect) / 2 * 1.1f;
        var ground = new SceneObject("Ground").Add<GroundPlane>();
        ground.Transform.Position = new(0, bounds.Min.Y - 0.02f, 0);
        ground.Surface = Surface.Plain;
        ground.Color = Color.Parse("F4E1C3");
        world.Service<DrawList>().Light = DayLight.At(12);
    }

    static float Extent(Vector3 size, Vector3 direction) => Vector3.Dot(size, Vector3.Abs(direction));
}
