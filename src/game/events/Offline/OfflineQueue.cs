using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Shows the current map's unclaimed offline records, one window after another.</summary>
static class OfflineQueue
{
    [HudRoute(Msg.LoadingMapFinish)]
    static void OfflineEarningsInit(ServiceUpManage hud)
    {
        // The production view opens on the same message, and the window must lie above it.
        hud.After(0, () => ShowOfflineWindow(hud));
        ServerMessages.Instance.Listen<OfflineEarningsReport>(hud, (_, _) =>
        {
            ShowOfflineWindow(hud);
            if (Windows.Find<OfflineEarnings>() != null) hud.production_New?.TutorialCloseUI();
        });
    }

    [HudRoute(Msg.ClamOfflineReward)]
    static void ShowOfflineWindow(ServiceUpManage hud)
    {
        if (!Map.IsShowOffline || TutorialManager.IsTutorial) return;
        if (Map.OfflineDatas.Find(record => record.offlineId != "") is { } next)
            Windows.Open<OfflineEarnings>(window => window.SetOffLineData(next), parent: hud.Transform);
        else
            Map.IsShowOffline = false;
    }
}
