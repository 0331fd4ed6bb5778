/*
 * Compares the camera, time, sound and HUD with their usual state in a table of conditions, and
 * joins the names of the rows that hold. The whole table is evaluated before it is filtered, so
 * the objects it reads must exist whatever the other rows find. It only reads and repairs nothing,
 * and a camera still in flight counts as left behind, so let the game settle before calling it.
 */
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel.Play;

/// <summary>What a window can leave behind in the venue or the HUD when it ends.</summary>
static class Leftovers
{
    /// <summary>
    /// A camera 0.05 off its usual height passes, one 0.2 off is reported.
    /// </summary>
    const float MaxHeightError = 0.1f;

    /// <summary>Lists them, separated by commas; empty if the player is back in a venue that looks and works as usual.</summary>
    public static string Describe(GameFixture game)
    {
        var camera = CameraController.Instance;
        var hud = ServiceUpManage.instance!;
        var view = hud.uiMainInterface;
        var layer = hud.functionInterfaceTf.Object.Get<CanvasGroup>()!;
        (bool IsLeft, string Name)[] all =
        [
            (camera.IsProductionAreaCamera(), "the view of the kitchen"),
            (camera.IsFullScene, "the view of the whole map"),
            (camera.m_movingToTarget, "a camera flight"),
            (Math.Abs(camera.Transform.Position.Y - camera.centerOffset.Y) > MaxHeightError, "a raised or lowered camera"),
            (camera.Get<Camera>()!.LayerMask != ~0, "hidden layers of the venue"),
            (game.World.Time.Scale != 1, "a changed speed of time"),
            (IsActive("SelectRegion"), "a blinking area"),
            (SceneHelper.Instance.IsHighlighting, "highlighted objects"),
            (AudioMannager.Instance.IsMainGameMute, "muted sounds"),
            (game.All<AIAction>().Any(role => role.Get<AudioSource>() is { Volume: 0 }), "muted people"),
            (view.superstratumCanvas is not { Order: -1, TakesTouches: true }, "counters over the windows"),
            (layer is not { Alpha: 1, IsLocked: false }, "a faded or locked window layer"),
            (!view.playerInformation.Object.IsActive, "a hidden player badge"),
            (!view.leftLowerInterface.Object.IsActive, "a hidden small map"),
            (!view.rightLowerInterface.Object.IsActive, "a hidden dock"),
            (!view.selectItem.IsActive, "hidden features"),
            (!view.eventManagerTf.Object.IsActive, "hidden events"),
            (!view.offers.Object.IsActive, "hidden offers"),
            (TTaskManager.Instance.m_tasks.Count > 0 && !view.taskTipRoot.IsActive, "a hidden task tip"),
        ];
        // Checkpoint takes the empty string, which comes from no row holding, as success.
        return string.Join(", ", all.Where(left => left.IsLeft).Select(left => left.Name));

        // Inactive objects are searched too, but only an active one matches; a missing object
        // gives null and counts as not active.
        bool IsActive(string name) => game.World.Scenes.Find(name, includeInactive: true) is { IsActive: true };
    }
}
