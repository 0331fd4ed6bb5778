using Quarnel.Rules;

namespace Quarnel;

/// <summary>The HUD's reactions to messages that belong to no window or widget.</summary>
static class LevelRoutes
{
    [HudRoute(Msg.LoadingMapFinish)]
    static void StartLevel(ServiceUpManage hud)
    {
        hud.isKeyDown = true;
        Player.SendCounted(SocketMessage.Net_AlpsMallInit, "0", Player.m_mapId);
        UpdatePassBuildRight();

        // The production view opens on the same message, and shows the HUD when it closes.
        hud.After(0, () =>
        {
            if (!hud.isProduction_New && !Player.IsForceTutorial) hud.SetUiActive(true);
        });
    }

    /// <summary>These only change what the widgets and dots read from the player state.</summary>
    [HudRoute(Msg.ServerReturn), HudRoute(Msg.UpdateCurrentCapacity), HudRoute(Msg.AppPauseTime)]
    static void Redraw(ServiceUpManage hud) => hud.uiMainInterface.RequestRefresh();

    [HudRoute(Msg.GetPassportAwardState)]
    static void UpdatePassBuildRight() => Player.isPassportBuildArea = Player.IsTrafficPermitCanBulidArea(Player.m_mapId.ToInt());
}
