using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Takes a person or a vehicle to a point. Many points lie off the walkable ground, on a bed or in a pool: the walker arrives at
/// the end of its path, then steps onto the point while the next action begins, and steps off again before it leaves.
/// </summary>
public sealed class Walker : Component, IUpdate
{
    const float PersonRadius = 0.28f, VehicleRadius = 0.9f, VehicleAngularSpeed = 260;
    const int VehicleGroup = 1;

    /// <summary>A position closer to the ground than this needs no step.</summary>
    const float OnGround = 0.12f;

    const float StepSpeed = 3, MinStepSeconds = 0.25f, HopPerUnit = 0.25f;

    /// <summary>How far in front of a seat with a back its user leaves the ground.</summary>
    const float SeatApproach = 0.7f;

    State state;
    Glide step;

    /// <summary>The last leg to a point that a track leads to.</summary>
    TrackRide? ride;

    /// <summary>Where the walker left the ground for its point.</summary>
    Vector3? entry;

    Quaternion? facing;
    Vector3 pointOffset;
    bool isVehicle;

    enum State { Standing, SteppingOff, Walking, Swimming, Riding, Settling }

    public NavAgent Agent { get; private set; } = null!;

    /// <summary>The point that the walker is at or heading for; null for a plain position.</summary>
    public PointRecord? Point
    {
        get;
        private set
        {
            field?.Visitors -= 1;
            field = value;
            field?.Visitors += 1;
        }
    }

    /// <summary>The position that the walker is at or heading for. Other walkers keep clear of it.</summary>
    public Vector3 Spot { get; private set; }

    public bool HasArrived => state is State.Standing or State.Settling;

    /// <summary>Whether the walker is off the ground between two places: on a step or a track, or in a pool.</summary>
    public bool IsStepping => state is not (State.Standing or State.Walking);

    public bool IsInPool => (HasArrived || state == State.Swimming) && Pool.Contains(Point);

    /// <summary>The rest of the course through a pool.</summary>
    internal SwimmingCourse Course => new(state == State.Swimming ? Transform.Position : Spot, Spot, Agent.Speed);

    public static bool IsWalkAnimate(string name) =>
        name.Contains("xingzou") || name.Contains("tuoxiang") || name.Contains("duancai");

    /// <summary>From a point to where its user leaves the ground: a seat with a back is entered from the front.</summary>
    public static Vector3 ApproachTo(NPCPointType type, Transform point) =>
        type is NPCPointType.SofaPoint or NPCPointType.LavatoryPoint or NPCPointType.ShowerPoint or NPCPointType.HammockPoint
            ? point.Forward * SeatApproach
            : default;

    public void ConfigureAsVehicle()
    {
        isVehicle = true;
        Agent.KeepsClear = false;
        Agent.Radius = VehicleRadius;
        Agent.AvoidanceGroup = VehicleGroup;
        Agent.AngularSpeed = VehicleAngularSpeed;
    }

    /// <summary>
    /// Goes to a point, or next to it if it is shared and in use; in a pool, to any place with room. Returns false if there is no
    /// path.
    /// </summary>
    public bool GoTo(PointRecord point)
    {
        var staysInPool = IsInPool && Pool.Contains(point);
        Claim(point);
        if (World.Service<Navigation>().TrackTo(Spot) is { } track) return StartTrack(track);
        if (!staysInPool) return StartPath(Spot + ApproachTo((NPCPointType)point.pointType, point.Transform));
        entry = null;
        state = State.Standing;
        var course = (Spot - Transform.Position) with { Y = 0 };
        if (course != default) BeginStep(State.Swimming, Spot, Angles.Facing(course), Agent.Speed, hops: false);
        return true;
    }

    /// <summary>Goes to the ground nearest to a position. Returns false if there is no path.</summary>
    public bool GoTo(Vector3 position, Quaternion? finalRotation = null)
    {
        Claim(null, Ground.Nearest(position, Agent.AreaMask), finalRotation);
        return StartPath(Spot);
    }

    /// <summary>Goes to the free ground nearest to a place beside a party's leader.</summary>
    public bool GoBeside(Walker leader, Vector3 place) => GoTo(Crowd.Instance.SpotBeside(this, leader, place), leader.facing);

    /// <summary>Teleports to a point, or next to it if it is shared and in use.</summary>
    public void PlaceAt(PointRecord point)
    {
        Claim(point);
        Teleport();
    }

    /// <summary>Teleports to the free ground nearest to a place beside a party's leader.</summary>
    public void PlaceBeside(Walker leader, Vector3 place)
    {
        Claim(null, Crowd.Instance.SpotBeside(this, leader, place), leader.Transform.Rotation);
        Teleport();
    }

    /// <summary>Sets the pose directly, for a move that the caller steers itself.</summary>
    public void Put(Vector3 position, Quaternion rotation)
    {
        Claim(null, position, rotation);
        Teleport();
    }

    /// <summary>Ends a walk where the walker is now. A step onto a point is completed.</summary>
    public void Stop()
    {
        if (HasArrived) return;
        Agent.ResetPath();
        Claim(null, Transform.Position, null);
        state = State.Standing;
    }

    /// <summary>Turns on the spot.</summary>
    public void Face(Quaternion rotation)
    {
        if (state == State.Standing) BeginStep(State.Settling, Transform.Position, rotation, StepSpeed, hops: false);
    }

    public void Update()
    {
        switch (state)
        {
            case State.Standing:
                FollowPoint();
                break;
            case State.Walking:
                if (Agent.HasPath) break;
                if (ride != null) state = State.Riding;
                else Settle();
                break;
            case State.Riding:
                if (ride!.Advance(Transform, World.Time.Delta)) state = State.Standing;
                break;
            default:
                if (step.Advance(Transform, World.Time.Delta)) EndStep();
                break;
        }
    }

    protected override void Awake()
    {
        Agent = Object.GetOrAdd<NavAgent>();
        Agent.Radius = PersonRadius;
        Agent.AngularSpeed = Define.NpcAngularSpeed;
        Agent.Acceleration = Define.NpcAccel;
        Agent.AreaMask = Define.AreaMask.People;
        Crowd.Instance.Add(this);
    }

    protected override void OnDestroy()
    {
        Point = null;
        Crowd.Instance.Remove(this);
    }

    void Claim(PointRecord point)
    {
        var spot = point.Transform.Position;
        if (Pool.Contains(point)) spot = Crowd.Instance.PlaceInPool(this, point);
        else if (!isVehicle && !point.useing) spot = Crowd.Instance.FreeSpot(this, spot);
        Claim(point, spot, point.Transform.Rotation);
    }

    void Claim(PointRecord? point, Vector3 spot, Quaternion? rotation)
    {
        Point = point;
        Spot = spot;
        facing = rotation;
        ride = null;
        pointOffset = point == null ? default : spot - point.Transform.Position;
    }

    void Teleport()
    {
        Agent.ResetPath();
        Transform.Position = Spot;
        Transform.Rotation = facing ?? Transform.Rotation;
        entry = null;
        state = State.Standing;
    }

    bool StartTrack(NavTrack track)
    {
        ride = new TrackRide(track);
        if (Vector3.Distance(Transform.Position, track.From) > SeatApproach) return StartPath(track.From);
        state = State.Riding;
        return true;
    }

    bool StartPath(Vector3 destination)
    {
        var start = Ground.Nearest(entry ?? Transform.Position, Agent.AreaMask);
        if (!Agent.SetDestination(destination, start))
        {
            Claim(null, Transform.Position, null);
            state = State.Standing;
            return false;
        }
        entry = null;
        Agent.IsStopped = Vector3.Distance(start, Transform.Position) > OnGround;
        if (!Agent.IsStopped) state = State.Walking;
        else BeginStep(State.SteppingOff, start, Transform.Rotation, StepSpeed, hops: !isVehicle);
        return true;
    }

    void Settle()
    {
        var rotation = isVehicle ? Transform.Rotation : facing ?? Transform.Rotation;
        if (Point == null || isVehicle) Spot = Transform.Position;
        if (Vector3.Distance(Transform.Position, Spot) > OnGround) entry ??= Transform.Position;
        BeginStep(State.Settling, Spot, rotation, StepSpeed, hops: true);
    }

    void BeginStep(State next, Vector3 to, Quaternion rotation, float speed, bool hops)
    {
        var distance = Vector3.Distance(Transform.Position, to);
        step = new Glide(Transform, to, rotation, MathF.Max(MinStepSeconds, distance / speed), hops ? distance * HopPerUnit : 0);
        state = next;
    }

    void EndStep()
    {
        Agent.IsStopped = false;
        state = state == State.SteppingOff ? State.Walking : State.Standing;
    }

    /// <summary>A ride, such as a hammock, carries its point; the walker goes along.</summary>
    void FollowPoint()
    {
        if (entry == null || !Point.IsAlive()) return;
        var position = Point.Transform.Position + pointOffset;
        if (position != Transform.Position) Transform.Position = position;
    }
}
