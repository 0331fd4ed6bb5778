using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The ground or sea that goes on behind everything to the edges of the picture, at the height of its object.</summary>
public sealed class GroundPlane : Component
{
    const float Reach = 700;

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

        // Far from every shore, so that the sea is deep.
        MeshVertex Corner(int x, int z) => new(new(x * Reach, 0, z * Reach), Vector3.UnitY, color, surface, value: byte.MaxValue);
    }
}
