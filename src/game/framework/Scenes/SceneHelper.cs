using System.Numerics;
using System.Security.Cryptography;
using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>Screen categories by aspect ratio. The game does not use it.</summary>
public enum ScreenClass
{
    Phone,
    Pad,
    DoubleScreen,
}

/// <summary>Shared scene and screen utilities.</summary>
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

    /// <summary>In canvas units.</summary>
    public int ScreenWidth => (int)Canvases.WidthFor(World.Current.Host.ScreenSize);

    public bool IsPointerOnUI
    {
        get
        {
            var pointers = World.Current.Service<Pointers>();
            var touches = World.Current.Service<Input>().Touches;
            return pointers.IsOverWindow() || touches.Any(touch => pointers.IsOverWindow(touch.Finger));
        }
    }

    /// <summary>Whether venue objects are highlighted. Does not count the region highlight.</summary>
    public bool IsHighlighting => highlight != null;

    /// <summary>The id passed with the most recent highlight. The game does not read it.</summary>
    public int HighLightId { get; private set; }

    /// <summary>A stable id for this installation.</summary>
    public string GetDeviceId()
    {
        if (DeviceSettings.Has(DeviceKey)) return DeviceSettings.GetText(DeviceKey);
        DeviceSettings.Set(DeviceKey, RandomNumberGenerator.GetHexString(32, lowercase: true));
        return DeviceSettings.GetText(DeviceKey);
    }

    /// <summary>Evaluates the line through (x1, y1) and (x2, y2) at x. The game does not use it.</summary>
    public float LinearEquation(float x1, float x2, float y1, float y2, float x)
    {
        var slope = (y1 - y2) / (x1 - x2);
        return y1 - slope * x1 + slope * x;
    }

    /// <summary>Projects a world position onto the canvas. Uses the active camera by default.</summary>
    public Vector3 WorldToUIPos(Vector3 position, Camera? camera = null)
    {
        camera ??= World.Current.Service<DrawList>().Cameras.LastOrDefault(each => each.Target == null);
        return camera == null ? default : new(World.Current.Service<Canvases>().FromVenue(position, camera), 0);
    }

    public Vector3 ScreenToUIPos(Vector2 point) => new(World.Current.Service<Canvases>().FromScreen(point), 0);

    /// <summary>Finds a descendant by name at any depth. The game does not use it.</summary>
    public Transform? GetChild(Transform parent, string name) => parent.FindDeep(name);

    /// <summary>Sets the layer of every renderer on this object and its descendants.</summary>
    public void SetMeshLayer(SceneObject target, int layer)
    {
        foreach (var renderer in target.GetAllBelow<Renderer>(includeInactive: true)) renderer.Object.Layer = layer;
    }

    /// <summary>Highlights these objects, replacing the previous highlight.</summary>
    public void EnableHighLight(IEnumerable<SceneObject?> objects, int id) => StartHighlight(objects, id, isGhost: false);

    /// <summary>Highlights transparent preview objects, which are destroyed when the highlight ends.</summary>
    public void EnableAlphaHighLight(IEnumerable<SceneObject?> objects, int id) => StartHighlight(objects, id, isGhost: true);

    public void DisableHightLight()
    {
        highlight?.End();
        highlight = null;
    }

    /// <summary>Highlights a region, or clears the region highlight if <paramref name="show"/> is false.</summary>
    public void SetRegionHighLight(string regionName, bool show)
    {
        region?.End();
        region = null;
        if (!show) return;
        DisableHightLight();
        region = RegionHighlight.Over(regionName);
    }

    /// <summary>
    /// Computes all-pairs shortest paths. A weight of 10000 or more means no edge. The previous result is reused if the node
    /// count is unchanged.
    /// </summary>
    public void ShortestPath_Floyd(int[,] weights, int n)
    {
        if (paths?.Count != n) paths = new ShortestPaths(weights, n);
    }

    /// <summary>The nodes of the path, excluding the start and including the end.</summary>
    public List<int> GetShortestPath(int start, int end) => paths?.Find(start, end) ?? [];

    void StartHighlight(IEnumerable<SceneObject?> objects, int id, bool isGhost)
    {
        DisableHightLight();
        HighLightId = id;
        highlight = new Highlight(objects, isGhost);
    }
}
