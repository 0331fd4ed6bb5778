using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Gives a group of things a shadow on level ground that comes from a light of its own: a camera on this object looks along that
/// light and takes their outlines, and a plane on the ground shows them.
/// </summary>
public sealed class MobileShadow : Component, ILateUpdate
{
    const int Fineness = 512;

    /// <summary>Keeps the plane out of the ground.</summary>
    const float AboveGround = 0.01f;

    /// <summary>The middle of the group.</summary>
    public Transform root = null!;

    /// <summary>Looks from the light to the scene.</summary>
    public Transform direction = null!;

    public PictureRenderer plane = null!;

    /// <summary>The shadow's colour.</summary>
    public Color drawingMaterial = new(0.1f, 0.1f, 0.25f, 0.4f);

    /// <summary>The name of the layer whose things cast the shadow.</summary>
    public string layers = "CarAndBoat";

    /// <summary>How far the camera stands from the middle.</summary>
    public float offset = 20;

    /// <summary>Half the side of the square that the camera sees.</summary>
    public float size = 4;

    public void LateUpdate()
    {
        SetupTransform();
        SetupPlaneTransform();
    }

    protected override void Awake()
    {
        var camera = Object.Add<Camera>();
        camera.Target = new RenderTexture("shadow", Fineness, Fineness);
        (camera.Size, camera.Depth, camera.LayerMask) = (size, -1, Layers.Mask(layers));
        (plane.Picture, plane.Color, plane.FacesViewer) = (camera.Target, drawingMaterial, false);
    }

    protected override void OnEnable() => plane.Object.SetActive(true);

    protected override void OnDisable() => plane.Object.SetActive(false);

    void SetupTransform()
    {
        Transform.Rotation = Angles.ToRotation(Angles.FromRotation(direction.Rotation) with { Z = 0 });
        Transform.Position = root.Position - direction.Forward * offset;
    }

    /// <summary>Lays the plane where the square of the camera falls on the ground.</summary>
    void SetupPlaneTransform()
    {
        var (up, right, way) = (Transform.Up * size, Transform.Right * size, Transform.Forward);
        var corner = GetZeroPlaneProjectedVector(Transform.Position + up + right, way);
        var left = GetZeroPlaneProjectedVector(Transform.Position + up - right, way);
        var near = GetZeroPlaneProjectedVector(Transform.Position - up + right, way);
        plane.Size = new(Vector3.Distance(corner, left), Vector3.Distance(corner, near));
        plane.Transform.Position = (left + near) / 2;
        plane.Transform.Rotation = Angles.ToRotation(90, Angles.FromRotation(direction.Rotation).Y, 0);
    }

    static Vector3 GetZeroPlaneProjectedVector(Vector3 start, Vector3 dir) =>
        (start + dir * MathF.Abs(start.Y / dir.Y)) with { Y = AboveGround };
}
