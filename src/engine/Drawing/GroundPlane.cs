using System.Numerics;

namespace Quarnel.Engine;

/// <summary>An effectively infinite plane of ground or sea at the height of its object.</summary>
public sealed class GroundPlane : Component
{
    const float HalfSize = 700;

    MeshRenderer? plane;
    Surface surface = Surface.Sea;
    Color color = Color.White;

    public Surface Surface
    {
        get => surface;
        set
        {
            surface = value;
            Refresh();
        }
    }

    public Color Color
    {
        get => color;
        set
        {
            color = value;
            Refresh();
        }
    }

    protected override void Awake()
    {
        plane = Object.GetOrAdd<MeshRenderer>();
        plane.CastsShadow = false;
        Refresh();
    }

    void Refresh()
    {
        if (plane == null) return;
        MeshVertex[] corners = [Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)];
        plane.Mesh = new Mesh("GroundPlane", corners, [0, 1, 2, 0, 2, 3]);

        // The maximum shore distance makes the sea deep.
        MeshVertex Corner(int x, int z) =>
            new(new(x * HalfSize, 0, z * HalfSize), Vector3.UnitY, color, surface, value: byte.MaxValue);
    }
}
