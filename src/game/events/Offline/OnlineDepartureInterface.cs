using Quarnel.Engine;

namespace Quarnel;

/// <summary>Names the staff who have just left because their wages could not be paid. A tap anywhere closes it.</summary>
public sealed class OnlineDepartureInterface : Window
{
    public RectTransform staffList = null!;

    [HudRoute(Msg.AutoDismissal)]
    static void OnlineDepartureInterfaceInit(ServiceUpManage hud, Dictionary<string, int> dicData)
    {
        Windows.Find<OnlineDepartureInterface>()?.Object.Destroy();
        Windows.OpenAnother<OnlineDepartureInterface>(
            window => DepartedStaffItem.ShowAll(window.staffList, dicData), parent: hud.Transform);
    }
}
