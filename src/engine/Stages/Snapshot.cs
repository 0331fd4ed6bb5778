using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Describes how the <see cref="Stage"/> on the same object becomes a <see cref="ModelSprite"/>.</summary>
public sealed class Snapshot : Component
{
    public static readonly Vector2 IconSize = new(128);

    /// <summary>The sprite's native size in canvas units, as are all lengths here unless stated otherwise.</summary>
    public Vector2 Size { get; set; } = IconSize;

    /// <summary>Centers and zooms the stage's orthographic view so that the contents fill the sprite.</summary>
    public bool Fit { get; set; }

    /// <summary>When fitting, ignores everything below this height in world units, to show only head and shoulders.</summary>
    public float FitAbove { get; set; } = float.NegativeInfinity;

    /// <summary>Width of the dark line around the silhouette.</summary>
    public float Outline { get; set; }

    /// <summary>Corner radius of the lower edge, for contents that it cuts off.</summary>
    public float Radius { get; set; }

    /// <summary>A top-to-bottom gradient behind the contents; transparent if empty.</summary>
    public Color[] Background { get; set; } = [];

    public Stage Stage => Get<Stage>()!;

    /// <summary>Aims the stage's camera at the contents.</summary>
    public void Frame()
    {
        Stage.Aim(Size);
        if (!Fit) return;
        var camera = Stage.Camera.Transform;
        var (right, up, forward) = (camera.Right, camera.Up, camera.Forward);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var point in Points().Where(point => point.Y >= FitAbove))
        {
            var inView = new Vector3(Vector3.Dot(point, right), Vector3.Dot(point, up), Vector3.Dot(point, forward));
            min = Vector3.Min(min, inView);
            max = Vector3.Max(max, inView);
        }
        if (min.X > max.X) return;

        var inner = Size - new Vector2(2 * Outline + 2);
        var scale = MathF.Max((max.X - min.X) / inner.X, (max.Y - min.Y) / inner.Y);
        var center = (min + max) / 2;
        Stage.ViewHeight = Size.Y * scale;
        Stage.ViewCenter = right * center.X + up * center.Y + forward * center.Z;
        Stage.Aim(Size);
    }

    /// <summary>All vertices in their current pose, relative to the stage.</summary>
    IEnumerable<Vector3> Points()
    {
        var origin = Transform.Position;
        foreach (var renderer in Stage.Contents.Meshes)
            foreach (var vertex in renderer.Mesh?.Vertices ?? [])
                yield return renderer.Transform.ToWorld(vertex.Position) - origin;
        foreach (var figure in Stage.Contents.Figures)
        {
            var bones = figure.Bones;
            foreach (var vertex in figure.Meshes.SelectMany(mesh => mesh.Vertices))
                yield return figure.Transform.ToWorld(Vector3.Transform(vertex.Position, bones[vertex.Bone])) - origin;
        }
    }
}
