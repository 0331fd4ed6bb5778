using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>Finds what a player would point at, by name or by path, and where it is on the screen.</summary>
sealed class Finder(World world)
{
    const string Copy = "(Clone)";

    /// <summary>The last shown object that matches: by its name, or by names from the outside in, where others may lie between.</summary>
    public SceneObject? Shown(string path)
    {
        var names = path.Split('/');
        SceneObject? found = null;
        foreach (var root in world.Scenes.Active.Roots.Concat(world.Scenes.Kept.Roots)) Walk(root);
        return found;

        void Walk(SceneObject at)
        {
            if (!at.IsActive || at.IsDestroyed) return;
            if (Matches(at.Transform, names)) found = at;
            foreach (var child in at.Transform.Children) Walk(child.Object);
        }
    }

    public SceneObject Get(string path) => Shown(path) ?? throw new PlayException($"{path} is not shown");

    /// <summary>The first words on an object or in it.</summary>
    public string TextOf(string path)
    {
        var labels = Get(path).GetAllBelow<Label>();
        if (labels.Count == 0) throw new PlayException($"{path} has no text");
        return labels.Find(label => label.Text != "")?.Text ?? "";
    }

    /// <summary>Where on the screen a finger can touch this; fails when something else lies over it.</summary>
    public Vector2 PlaceOf(string path)
    {
        var thing = Get(path);
        var canvases = world.Service<Canvases>();
        if (thing.Transform is RectTransform rect)
        {
            var under = canvases.At(rect.Center)?.Object;
            if (under != null && (under.Transform.IsBelow(thing.Transform) || thing.Transform.IsBelow(Owner(under).Transform)))
                return canvases.ToScreen(rect.Center);
            throw new PlayException(under == null ? $"{path} takes no taps" : $"{under} lies over {path}");
        }
        foreach (var camera in world.Service<DrawList>().Cameras)
        {
            if (camera.Target != null) continue;
            var bounds = thing.GetBelow<Collider>()?.Bounds ?? thing.GetBelow<Renderer>()?.Bounds;
            var at = camera.ToScreen(bounds?.Center ?? thing.Transform.Position);
            var point = new Vector2(at.X, at.Y);
            if (point != Vector2.Clamp(point, Vector2.Zero, camera.PixelSize)) throw new PlayException($"{path} lies outside the picture");
            if (canvases.At(canvases.FromScreen(point)) is { } window) throw new PlayException($"{window.Object} lies over {path}");
            return point;
        }
        throw new PlayException($"no camera shows {path}");
    }

    public string Tree(string path)
    {
        var lines = new List<string>();
        Write(Get(path), "");
        return string.Join('\n', lines);

        void Write(SceneObject at, string indent)
        {
            var kinds = string.Join(' ', at.Components.Select(component => component.GetType().Name));
            var text = at.Get<Label>() is { Text.Length: > 0 } label ? $" \"{label.Text}\"" : "";
            lines.Add($"{indent}{at.Name}{(at.ActiveSelf ? "" : " (hidden)")}  {kinds}{text}");
            foreach (var child in at.Transform.Children) Write(child.Object, indent + "  ");
        }
    }

    /// <summary>What hears of a tap on an object: the nearest one above it that listens.</summary>
    static SceneObject Owner(SceneObject touched)
    {
        for (var at = touched.Transform; at != null; at = at.Parent)
            if (at.Object.Get<IPointerClick>() != null)
                return at.Object;
        return touched;
    }

    static bool Matches(Transform thing, string[] names)
    {
        var wanted = names.Length - 1;
        if (!Is(thing, names[wanted])) return false;
        for (var above = thing.Parent; above != null && wanted > 0; above = above.Parent)
            if (Is(above, names[wanted - 1]))
                wanted--;
        return wanted == 0;

        static bool Is(Transform at, string name) => at.Name == name || at.Name == name + Copy;
    }
}
