using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Periodically offers a mini-game somewhere in the venue.</summary>
public sealed partial class ModelManager
{
    float _smallGameNeedTime = 15;

    /// <summary>Seconds since the last offer.</summary>
    public float SmallGameWaitTime { get; private set; }

    /// <summary>Whether more games can be offered today.</summary>
    public bool SmallGameTimeSub => Player.SmallGameTimes < Tables.Row("SceneNumber", Player.m_mapId).Int("dayNum");

    /// <summary>The marker of the current offer.</summary>
    public SceneObject? LastGameTip { get; private set; }

    /// <summary>Offers a game in a random area that has games.</summary>
    public void ShowSmallGameInScene()
    {
        RowData[] areas = [.. Tables.Rows("SceneAreaNumber", "scene", Player.m_mapId).Where(HasGame)];
        if (areas.Length == 0)
        {
            // Not an error: the later maps begin without such an area.
            LogUtil_qbt.LogWarning("所有开放区域中找不到有小游戏的区域");
            return;
        }
        var area = areas[World.Random.Next(areas.Length)];
        var games = Tables.Rows("GameGroup", "group", area.Int("game_group"));
        if (games.Count == 0) return;
        var name = Tables.Row("SceneArea", area.id)!.GetValue("area_id");
        var point = DataManager.Instance.MapDetails.MovePointDetails.GetValueOrDefault(name)?
            .FindLast(point => point.ModelType == (int)NPCPointType.SmallGameTipPoint);
        var place = point?.StartPosition[0] ?? GetRegionCentreByName(name);
        OfferSmallGame(place, name, games[World.Random.Next(games.Count)].GetValue("gameid"));

        static bool HasGame(RowData area) => area.Int("game_group") > 0
            && Player.GetCurMapData().FindRegionById(area.id) is { IsBuilded: true, SurplusBuildTime: <= 0 };
    }

    /// <summary>Replaces the current offer with a marker near a position.</summary>
    public void OfferSmallGame(Vector3 place, string areaName, string gameId)
    {
        LastGameTip?.Destroy();
        LastGameTip = CreatTips(place, TipsType.Play, areaName, gameId);
    }

    /// <summary>Called when the offered game has been played.</summary>
    public void SmallGameFinish()
    {
        SmallGameWaitTime = 0;
        LastGameTip?.Destroy();
        LastGameTip = null;
    }

    void InitSmallGames() => _smallGameNeedTime = Tables.Cost(CostRow.MiniGameOfferSeconds);

    void UpdateSmallGameOffer()
    {
        if (TutorialManager.IsTutorial || !Player.IsSmallGameTutorialFinish()) return;
        SmallGameWaitTime += World.Time.Delta;
        if (SmallGameWaitTime <= _smallGameNeedTime) return;
        SmallGameWaitTime -= _smallGameNeedTime;
        if (SmallGameTimeSub) ShowSmallGameInScene();
    }
}
