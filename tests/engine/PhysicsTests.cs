/*
 * Tests ray casts, overlap queries and falling bodies with colliders placed by hand. The query
 * tests move or turn colliders between calls and ask again without running a frame, so changed
 * transforms must take effect at once. The body test runs the world and reads what ContactRecorder
 * has noted, in order.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class PhysicsTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    BoxCollider Block(string name, Vector3 at, Vector3 size, int layer = 0)
    {
        var block = new SceneObject(name) { Layer = layer };
        block.Transform.Position = at;
        var collider = block.Add<BoxCollider>();
        collider.Size = size;
        return collider;
    }

    [Fact]
    public void Rays_hit_the_nearest_collider_of_their_layers_under_any_transform()
    {
        var physics = world.Service<Physics>();
        Block("near", new(0, 0, 5), Vector3.One, layer: 3);
        // Turned by 45 degrees, the cube faces the ray with an edge, which is the square root of 2
        // in front of its centre instead of 1.
        var turned = Block("turned", new(0, 0, 10), new(2, 2, 2)).Transform;
        turned.LocalAngles = new(0, 45, 0);
        var ball = new SceneObject("ball").Add<SphereCollider>();
        ball.Transform.Position = new(0, 0, 20);
        ball.Transform.LocalScale = new(4);
        var ray = new Ray(default, Vector3.UnitZ);

        Assert.True(physics.RayCast(ray, out var hit));
        Assert.Equal(("near", 4.5f), (hit.Object.Name, hit.Distance));
        // The layers are a bit mask: 1 is layer 0 only, so the box on layer 3 is passed over.
        Assert.True(physics.RayCast(ray, out hit, layers: 1));
        Assert.Equal(("turned", 10 - MathF.Sqrt(2)), (hit.Object.Name, hit.Distance));
        Assert.Equal(["near", "turned", "ball"], physics.RayCastAll(ray).Select(each => each.Object.Name));
        // The scale of 4 makes the sphere's radius 2, so a ball at 20 is hit at 18.
        Assert.Equal(18, physics.RayCastAll(ray)[2].Distance, 0.001f);
        Assert.False(physics.RayCast(ray, out _, maxDistance: 4));
        ball.Transform.Position = new(0, 20, 20);
        Assert.Equal(2, physics.RayCastAll(ray).Count);
        // The centre is scaled as well: -5 times 4 is -20, which brings the ball from y 20 back
        // onto the ray.
        ball.Center = new(0, -5, 0);
        Assert.Equal("ball", physics.RayCastAll(ray)[^1].Object.Name);
        turned.Position = new(9, 0, 0);
        // The top face is at y 1, a distance of 2 from the sphere's centre and just within 2.1.
        Assert.Equal(["turned"], physics.OverlapSphere(new(9, 3, 0), 2.1f).Select(each => each.Name));
    }

    [Fact]
    public void A_mesh_collider_is_hit_only_on_its_triangles()
    {
        MeshVertex Corner(float x, float y) => new(new(x, y, 0), -Vector3.UnitZ, Color.White);
        var plate = new SceneObject("plate").Add<MeshCollider>();
        plate.Mesh = new Mesh("plate", [Corner(0, 0), Corner(0, 2), Corner(2, 0)], [0, 1, 2]);
        plate.Transform.Position = new(0, 0, 3);
        var physics = world.Service<Physics>();
        Assert.True(physics.RayCast(new Ray(new(0.5f, 0.5f, 0), Vector3.UnitZ), out var hit));
        Assert.Equal(3, hit.Distance);
        // The point lies inside the square around the triangle but beyond its slanted side, where
        // x + y is 2, so testing the bounds alone would report a hit.
        Assert.False(physics.RayCast(new Ray(new(1.9f, 1.9f, 0), Vector3.UnitZ), out _));
    }

    /// <summary>
    /// Notes contacts as short texts: plus for begin, minus for end, and a question mark for
    /// triggers, so one list shows kind and order.
    /// </summary>
    sealed class ContactRecorder : Component, IContactListener
    {
        public List<string> Contacts { get; } = [];

        public void OnContactBegin(Contact contact) => Contacts.Add($"+{contact.Other.Name}{(contact.IsTrigger ? "?" : "")}");

        public void OnContactEnd(Contact contact) => Contacts.Add($"-{contact.Other.Name}{(contact.IsTrigger ? "?" : "")}");
    }

    [Fact]
    public void A_body_falls_through_triggers_and_rests_on_solid_colliders()
    {
        Block("floor", new(0, -0.5f, 0), new(10, 1, 10));
        Block("zone", new(0, 3, 0), Vector3.One).IsTrigger = true;
        var crate = Block("crate", new(0, 6, 0), Vector3.One).Object;
        var (body, recorder) = (crate.Add<RigidBody>(), crate.Add<ContactRecorder>());
        world.RunFor(3);
        // The floor's top is at 0, so a crate of size 1 rests with its centre at 0.5.
        Assert.Equal(0.5f, crate.Transform.Position.Y, 0.05f);
        Assert.Equal(0, body.Velocity.Y, 0.3f);
        Assert.Equal(["+zone?", "-zone?", "+floor"], recorder.Contacts);

        body.IsKinematic = true;
        crate.Transform.Position = new(0, 9, 0);
        world.RunFor(1);
        // A kinematic body is not pulled down, so the height stays exactly 9, and moving it away
        // must still end the contact with the floor.
        Assert.Equal(9, crate.Transform.Position.Y);
        Assert.Equal("-floor", recorder.Contacts[^1]);
    }
}
