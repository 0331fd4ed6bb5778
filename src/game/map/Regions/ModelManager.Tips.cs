using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Marks that float over areas and call for the player.</summary>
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

    /// <summary>A mark of that kind; null when there is none.</summary>
    public SceneObject? CreatTipsModel(TipsType tipsType, string? gameID = null)
    {
        if (!marks.TryGetValue(tipsType, out var kind)) return null;
        if (DataManager.Instance.Find<Template>("tips") is not { } template) return null;
        var mark = template.Make(Mark);
        mark.Transform.Find(kind)?.Object.SetActive(true);
        return mark;
    }

    /// <summary>Puts a mark over an area unless it has one, or takes away the one it has.</summary>
    public void CreatTips(string regionName, TipsType tipsType, bool show)
    {
        if (regionBoxes.GetValueOrDefault(regionName) is not { } area) return;
        if (!show)
        {
            RemoveMark(area);
            return;
        }
        if (area.Transform.Find(Mark) != null || CreatTipsModel(tipsType) is not { } mark) return;
        area.SetActive(true);
        Put(mark, area, regionName == "ski_resort" ? new(-5.5f, 3, -6.37f) : new(0, 3, 0));
        FaceViewer(mark);
    }

    /// <summary>Puts a mark over a thing, or takes one away.</summary>
    public void CreatTips(SceneObject go, TipsType tipsType, bool show)
    {
        if (!show) RemoveMark(go);
        else if (CreatTipsModel(tipsType) is { } mark) Put(mark, go, Vector3.UnitY);
    }

    /// <summary>Offers a mini-game near a place. The first figure and the one that is tapped tell area and game
    /// by their names.</summary>
    public SceneObject? CreatTips(Vector3 go, TipsType tipsType, string area_id, string gameID)
    {
        if (CreatTipsModel(tipsType, gameID) is not { } mark) return null;
        mark.Transform.Position = go + new Vector3(Near(), 3, Near());
        FaceViewer(mark);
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

    static void FaceViewer(SceneObject mark) => mark.Transform.LocalRotation *= Angles.ToRotation(0, -90, 0);
}
