using System.Numerics;
using System.Security.Cryptography;
using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>The kinds of screens by their shape.</summary>
public enum ScreenClass
{
    Phone,
    Pad,
    DoubleScreen,
}

/// <summary>What many parts of the game ask of the scene and the screen.</summary>
public sealed class SceneHelper : Singleton<SceneHelper>
{
    const string DeviceKey = "DeviceId";

    Highlight? highlight;
    RegionHighlight? region;
    ShortestPaths? paths;

    public ScreenClass IsPad => ScreenWidth switch
    {
        1080 => ScreenClass.Phone,
        1440 => ScreenClass.Pad,
        _ => ScreenClass.DoubleScreen,
    };

    /// <summary>The width of the canvas.</summary>
    public int ScreenWidth => (int)Canvases.WidthFor(World.Current.Host.ScreenSize);

    /// <summary>The mouse or a finger is over something on a window.</summary>
    public bool IsPointerOnUI => World.Current.Service<Pointers>() is var pointers &&
        (pointers.IsOverWindow() || World.Current.Service<Input>().Touches.Any(touch => pointers.IsOverWindow(touch.Finger)));

    /// <summary>What the last highlight was made for.</summary>
    public int HighLightId { get; private set; }

    /// <summary>A name for this installation that stays the same.</summary>
    public string GetDeviceId()
    {
        var settings = World.Current.Host.Settings;
        if (settings.Has(DeviceKey)) return settings.GetText(DeviceKey);
        settings.Set(DeviceKey, RandomNumberGenerator.GetHexString(32, lowercase: true));
        return settings.GetText(DeviceKey);
    }

    /// <summary>The value at x of the straight line through two points.</summary>
    public float LinearEquation(float x1, float x2, float y1, float y2, float x)
    {
        var slope = (y1 - y2) / (x1 - x2);
        return y1 - slope * x1 + slope * x;
    }

    /// <summary>Where on the canvas a point of the venue is seen, through the camera in use if none is given.</summary>
    public Vector3 WorldToUIPos(Vector3 position, Camera? camera = null)
    {
        camera ??= World.Current.Service<DrawList>().Cameras.LastOrDefault(each => each.Target == null);
        return camera == null ? default : new(World.Current.Service<Canvases>().FromVenue(position, camera), 0);
    }

    /// <summary>A point of the screen as a point of the canvas.</summary>
    public Vector3 ScreenToUIPos(Vector2 point) => new(World.Current.Service<Canvases>().FromScreen(point), 0);

    /// <summary>What is below the parent under that name, at any depth.</summary>
    public Transform? GetChild(Transform parent, string name) => parent.FindDeep(name);

    /// <summary>Puts everything that is drawn, from this object down, on a layer.</summary>
    public void SetMeshLayer(SceneObject thing, int layer)
    {
        foreach (var renderer in thing.GetAllBelow<Renderer>(includeInactive: true)) renderer.Object.Layer = layer;
    }

    /// <summary>Lets these things glow up and down, and no others.</summary>
    public void EnableHighLight(IEnumerable<SceneObject?> objects, int id) => Light(objects, id, isGhost: false);

    /// <summary>The same for transparent things that are destroyed when the highlight ends.</summary>
    public void EnableAlphaHighLight(IEnumerable<SceneObject?> objects, int id) => Light(objects, id, isGhost: true);

    public void DisableHightLight()
    {
        highlight?.End();
        highlight = null;
    }

    /// <summary>Marks a region, or with <paramref name="show"/> off none.</summary>
    public void SetRegionHighLight(string regionName, bool show)
    {
        region?.End();
        region = null;
        if (!show) return;
        DisableHightLight();
        region = RegionHighlight.Over(regionName);
    }

    /// <summary>
    /// Works out the shortest ways of a net. A weight of 10000 or more is no way. A net as large as the last one counts as the same.
    /// </summary>
    public void ShortestPath_Floyd(int[,] weights, int n)
    {
        if (paths?.Count != n) paths = new ShortestPaths(weights, n);
    }

    /// <summary>The points after the start up to the end.</summary>
    public List<int> GetShortestPath(int start, int end) => paths?.Find(start, end) ?? [];

    void Light(IEnumerable<SceneObject?> objects, int id, bool isGhost)
    {
        DisableHightLight();
        HighLightId = id;
        highlight = new Highlight(objects, isGhost);
    }
}
