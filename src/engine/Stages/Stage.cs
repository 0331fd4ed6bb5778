using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// The root of a small 3D scene with its own camera and constant daylight, shown by a <see cref="StageView"/> or turned into a
/// sprite by a <see cref="Snapshot"/>. The stage is activated and destroyed with its parent but does not move with it: it lies
/// far from the venue at scale 1, so that its contents use world units and collide only with each other.
/// </summary>
public sealed class Stage : Component
{
    const float OrthographicDistance = 50, DepthBehindCenter = 100;

    int? slot;

    /// <summary>The renderers on this stage. Venue cameras do not see them.</summary>
    public DrawList Contents { get; } = new();

    public Camera Camera { get; private set; } = null!;

    /// <summary>The local point at the center of the view. The default view shows a person who stands at the origin.</summary>
    public Vector3 ViewCenter { get; set; } = new(0, 0.9f, 0);

    /// <summary>How many units are visible from bottom to top at <see cref="ViewCenter"/>.</summary>
    public float ViewHeight { get; set; } = 2.1f;

    /// <summary>The camera's pitch and yaw in degrees. Models face +z, so a yaw of 180 shows their front.</summary>
    public Vector2 ViewAngles { get; set; } = new(10, 180);

    /// <summary>Vertical field of view in degrees; 0 is orthographic.</summary>
    public float FieldOfView { get; set; }

    /// <summary>A world-space box around the visible part of the stage.</summary>
    public Box VisibleBounds
    {
        get
        {
            var center = Transform.ToWorld(ViewCenter);
            var extents = new Vector3(ViewHeight * MathF.Max(1, Camera.Aspect) * 0.6f);
            return new(center - extents, center + extents);
        }
    }

    /// <summary>Updates camera and light for an image of the given size, and returns the camera's target.</summary>
    public RenderTexture Aim(Vector2 size)
    {
        var (width, height) = (Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y));
        if (Camera.Target?.Size != new Vector2(width, height))
            Camera.Target = new RenderTexture(Name, width, height) { Stage = this };
        var distance = FieldOfView > 0 ? ViewHeight / 2 / MathF.Tan(FieldOfView * Angles.ToRadians / 2) : OrthographicDistance;
        Camera.IsOrthographic = FieldOfView <= 0;
        Camera.FieldOfView = FieldOfView;
        Camera.Size = ViewHeight / 2;
        Camera.Near = distance / 10;
        Camera.Far = distance + DepthBehindCenter;
        Camera.Transform.LocalAngles = new(ViewAngles, 0);
        Camera.Transform.LocalPosition = ViewCenter - Camera.Transform.Forward * distance;
        Contents.Light = DayLight.Studio(ViewAngles.Y);
        return Camera.Target!;
    }

    protected override void Awake()
    {
        slot = World.Service<StageSlots>().Take();
        Transform.IgnoreParent(StageSlots.PositionOf(slot.Value));

        // A copy of a live stage already has its camera.
        Camera = (Transform.Find(nameof(Camera))?.Object ?? new SceneObject(nameof(Camera), Transform)).GetOrAdd<Camera>();
        Camera.Target = null;
        Aim(Vector2.One);
    }

    protected override void OnDestroy()
    {
        if (slot is { } taken) World.Service<StageSlots>().Release(taken);
    }

    /// <summary>Gives each live stage its own place outside the venue.</summary>
    sealed class StageSlots
    {
        const float FirstX = -1000, Spacing = 100;
        const int PerRow = 8;

        readonly HashSet<int> taken = [];

        public static Vector3 PositionOf(int slot) => new(FirstX - slot % PerRow * Spacing, 0, slot / PerRow * Spacing);

        public int Take()
        {
            var slot = 0;
            while (!taken.Add(slot)) slot++;
            return slot;
        }

        public void Release(int slot) => taken.Remove(slot);
    }
}
