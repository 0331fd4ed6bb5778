using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Swings its object around its pose in the template, endlessly and in real time.</summary>
public sealed class IdleMotion : Component, IUpdate
{
    Vector3 restPosition, restAngles, restScale;

    /// <summary>The largest offset, in canvas units.</summary>
    public Vector2 Move { get; set; }

    /// <summary>The largest tilt, in degrees.</summary>
    public float Tilt { get; set; }

    /// <summary>The largest change of scale, as a fraction.</summary>
    public float Swell { get; set; }

    /// <summary>The duration of one full swing.</summary>
    public float Seconds { get; set; } = 1.6f;

    /// <summary>Shifts the swing against that of other objects, as a fraction of its duration.</summary>
    public float Phase { get; set; }

    public void Update()
    {
        var swing = (float)Math.Sin((World.Time.RealNow / Seconds + Phase) * Math.Tau);
        if (Move != Vector2.Zero) Transform.LocalPosition = restPosition + new Vector3(Move * swing, 0);
        Transform.LocalAngles = restAngles + Vector3.UnitZ * Tilt * swing;
        Transform.LocalScale = restScale * (1 + Swell * swing);
    }

    protected override void Awake()
    {
        restAngles = Transform.LocalAngles;
        restScale = Transform.LocalScale;
    }

    protected override void Start() => restPosition = Transform.LocalPosition;

    protected override void OnDisable() => Transform.LocalScale = restScale;
}
