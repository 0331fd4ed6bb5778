using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Casts a shadow of a group of objects onto level ground: a camera on this object renders their silhouettes along the light's
/// direction, and a plane on the ground shows the result. No venue uses it.
/// </summary>
public sealed class MobileShadow : Component, ILateUpdate
{
    const int Resolution = 512;

    /// <summary>Lifts the plane to avoid z-fighting.</summary>
    const float AboveGround = 0.01f;

    /// <summary>The center of the group.</summary>
    public Transform root = null!;

    /// <summary>Its forward axis is the light's direction.</summary>
    public Transform direction = null!;

    public PictureRenderer plane = null!;

    /// <summary>The shadow's colour.</summary>
    public Color drawingMaterial = new(0.1f, 0.1f, 0.25f, 0.4f);

    /// <summary>The name of the layer that casts the shadow.</summary>
    public string layers = "CarAndBoat";

    /// <summary>The camera's distance from the center.</summary>
    public float offset = 20;

    /// <summary>The camera's orthographic half size.</summary>
    public float size = 4;

    public void LateUpdate()
    {
        SetupTransform();
        SetupPlaneTransform();
    }

    protected override void Awake()
    {
        var camera = Object.Add<Camera>();
        camera.Target = new RenderTexture("shadow", Resolution, Resolution);
        camera.Size = size;
        camera.Depth = -1;
        camera.LayerMask = Layers.Mask(layers);
        plane.Picture = camera.Target;
        plane.Color = drawingMaterial;
        plane.FacesViewer = false;
    }

    protected override void OnEnable() => plane.Object.SetActive(true);

    protected override void OnDisable() => plane.Object.SetActive(false);

    void SetupTransform()
    {
        Transform.Rotation = Angles.ToRotation(Angles.FromRotation(direction.Rotation) with { Z = 0 });
        Transform.Position = root.Position - direction.Forward * offset;
    }

    /// <summary>Fits the plane to the projection of the camera's view onto the ground.</summary>
    void SetupPlaneTransform()
    {
        var (up, right, forward) = (Transform.Up * size, Transform.Right * size, Transform.Forward);
        var corner = GetZeroPlaneProjectedVector(Transform.Position + up + right, forward);
        var left = GetZeroPlaneProjectedVector(Transform.Position + up - right, forward);
        var near = GetZeroPlaneProjectedVector(Transform.Position - up + right, forward);
        plane.Size = new(Vector3.Distance(corner, left), Vector3.Distance(corner, near));
        SetGlobalScale(plane.Transform, Vector3.One);
        plane.Transform.Position = (left + near) / 2;
        plane.Transform.Rotation = Angles.ToRotation(90, Angles.FromRotation(direction.Rotation).Y, 0);
    }

    /// <summary>Sets an object's scale in the world, whatever the scale of its parents.</summary>
    static void SetGlobalScale(Transform transform, Vector3 scale) =>
        transform.LocalScale = scale / (transform.Parent?.WorldScale ?? Vector3.One);

    static Vector3 GetZeroPlaneProjectedVector(Vector3 start, Vector3 dir) =>
        (start + dir * MathF.Abs(start.Y / dir.Y)) with { Y = AboveGround };
}
