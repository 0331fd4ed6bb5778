using System.Numerics;
using Quarnel;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>
/// Finds what guides point at, and types their texts. Rectangles are center x and y, width and height, in canvas units; the zero
/// rectangle means that nothing was found.
/// </summary>
public static class UIHelper
{
    /// <summary>The element at a path below the HUD controller. Other objects may lie between the names of the path.</summary>
    public static RectTransform? GetUIRT(string path)
    {
        var found = FindPath(ServiceUpManage.instance?.Transform, path);
        if (found == null) LogUtil_qbt.LogWarning("could not find UI path:" + path);
        return found;
    }

    public static Vector4 GetUIRect(RectTransform? item) => item == null ? default : new(item.Center, item.Width, item.Height);

    public static Vector4 GetUIRect(string path) => GetUIRect(GetUIRT(path));

    /// <summary>A child, counted from 0, of the element at a path.</summary>
    public static RectTransform? GetUIRTByName(string path, int index)
    {
        var child = GetUIRT(path)?.Children.ElementAtOrDefault(index) as RectTransform;
        if (child == null) LogUtil_qbt.LogError($"could not found ui item:{path} child{index}");
        return child;
    }

    public static Vector4 GetUIRectByName(string path, int index) => GetUIRect(GetUIRTByName(path, index));

    /// <summary>The n-th shown component of a class in the window layer, or its element at a path.</summary>
    public static RectTransform? GetUIRTByClass(string className, int index, string? child = null)
    {
        var item = ServiceUpManage.instance?.functionInterfaceTf.Object.GetAllBelow<Component>()
            .Where(component => component.GetType().Name == className && component.IsAlive()).ElementAtOrDefault(index);
        if (item == null)
        {
            LogUtil_qbt.LogError("could not found Component:" + className);
            return null;
        }
        var element = FindPath(item.Transform, child ?? "");
        if (element == null) LogUtil_qbt.LogWarning($"could not found Component:{className} child:{child}");
        return element;
    }

    public static Vector4 GetUIRectByClass(string className, int index, string? child = null) =>
        GetUIRect(GetUIRTByClass(className, index, child));

    /// <summary>The canvas point over a model of the venue.</summary>
    public static Vector2 GetFingerPos(Transform modelTf) =>
        World.Current.Service<Canvases>().FromVenue(modelTf.Position, CameraController.Instance.CurCamera()!);

    /// <summary>Types a text into a label on real time. Color tags are never shown in part.</summary>
    /// <param name="callback">Runs when the text is complete; for an empty text, inside this call.</param>
    /// <param name="showSpeed">Characters per second.</param>
    public static void ShowWords(Label text, string str, Action? callback, float showSpeed) =>
        World.Current.Service<Typewriter>().Type(text, str, callback, showSpeed);

    /// <summary>Stops the latest <see cref="ShowWords"/> where it is, without its callback.</summary>
    public static void StopShowWords() => World.Current.Service<Typewriter>().Stop();

    /// <summary>Shows the opening story to a new player, or continues immediately if the tutorial is off.</summary>
    public static void ShowTutorialStory()
    {
        if (TutorialManager.IsTutorial && AssetManager.Instance.CreateObj(GameConfigs.GetUIPath("Tutorial_story")) is { } story)
            story.Transform.SetParent(World.Current.Scenes.Find("Canvas")?.Transform, keepWorld: false);
        else
            Bus.Fire(Msg.RoleAndStoryFinish);
    }

    static RectTransform? FindPath(Transform? root, string path) =>
        path.Split('/', StringSplitOptions.RemoveEmptyEntries)
            .Aggregate(root, (parent, name) => parent?.FindDeep(name)) as RectTransform;
}
