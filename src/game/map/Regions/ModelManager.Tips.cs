using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

public enum TipsType { Null, Build, Drinks, Play, Hire, Danger, Order, Clean, NeedBuy, UrgentTask }

/// <summary>Markers that float above areas to draw the player's attention.</summary>
public sealed partial class ModelManager
{
    const string Mark = "Tips", Games = "XY_youxi";

    static readonly Dictionary<TipsType, string> marks = new()
    {
        [TipsType.Build] = "VQ_UI_xiujian",
        [TipsType.Play] = Games,
        [TipsType.Hire] = "VQ_UI_zhaoping",
        [TipsType.Order] = "VQ_UI_dingdan",
        [TipsType.Clean] = "VQ_UI_qingsao",
        [TipsType.NeedBuy] = "NeedBuy",
        [TipsType.UrgentTask] = "VQ_UI_chufang",
    };

    /// <summary>Creates a marker; null if the type has none.</summary>
    public SceneObject? CreatTipsModel(TipsType tipsType, string? gameID = null)
    {
        if (!marks.TryGetValue(tipsType, out var kind)) return null;
        if (DataManager.Instance.Find<Template>("tips") is not { } template) return null;
        var mark = template.Instantiate(Mark);
        mark.Transform.Find(kind)?.Object.SetActive(true);
        return mark;
    }

    /// <summary>Adds a marker above an area unless it already has one, or removes it.</summary>
    public void CreatTips(string regionName, TipsType tipsType, bool show)
    {
        if (regionBoxes.GetValueOrDefault(regionName) is not { } area) return;
        if (!show)
        {
            RemoveMark(area);
            return;
        }
        if (area.Transform.Find(Mark) != null || CreatTipsModel(tipsType) is not { } mark) return;
        Put(mark, area, regionName == "ski_resort" ? new(-5.5f, 3, -6.37f) : new(0, 3, 0));
        FaceCamera(mark);
    }

    /// <summary>The marker above an area, or null.</summary>
    public Transform? FindTips(string regionName) => regionBoxes.GetValueOrDefault(regionName)?.Transform.Find(Mark);

    /// <summary>Adds a marker above an object, or removes it. The game does not use it.</summary>
    public void CreatTips(SceneObject go, TipsType tipsType, bool show)
    {
        if (!show) RemoveMark(go);
        else if (CreatTipsModel(tipsType) is { } mark) Put(mark, go, Vector3.UnitY);
    }

    /// <summary>Offers a mini-game near a position. The first figure and the active figure are named "area|game".</summary>
    public SceneObject? CreatTips(Vector3 go, TipsType tipsType, string area_id, string gameID)
    {
        if (CreatTipsModel(tipsType, gameID) is not { } mark) return null;
        mark.Transform.Position = go + new Vector3(Near(), 3, Near());
        FaceCamera(mark);
        var figures = mark.Transform.Find(Games)?.Children ?? [];
        if (figures is [var first, ..]) first.Object.Name = $"{area_id}|{gameID}";
        if (figures.ElementAtOrDefault(gameID.ToInt() - 1)?.Object is not { } figure) return mark;
        figure.Name = $"{area_id}|{gameID}";
        figure.SetActive(true);
        figure.Get<NavAgent>()?.Enabled = true;
        return mark;

        float Near() => World.Random.NextSingle() * 5 - 2.5f;
    }

    static void RemoveMark(SceneObject holder) => holder.Transform.Find(Mark)?.Object.Destroy();

    static void Put(SceneObject mark, SceneObject holder, Vector3 at)
    {
        mark.Transform.SetParent(holder.Transform, keepWorld: false);
        mark.Transform.LocalPosition = at;
    }

    static void FaceCamera(SceneObject mark) => mark.Transform.LocalRotation *= Angles.ToRotation(0, -90, 0);
}
