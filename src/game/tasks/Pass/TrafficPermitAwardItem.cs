using Quarnel.Engine;

namespace Quarnel;

/// <summary>The icon of a newly unlocked function. It flies to its HUD button once the HUD is in view.</summary>
public sealed class TrafficPermitAwardItem : Component
{
    const float FlightSeconds = 0.3f;

    public Image curIco = null!;
    public Label twoDescriptionTex = null!;

    /// <summary>Adds a hidden icon that waits for <see cref="MoveAll"/>.</summary>
    public static void AddFunctIcoData(PassFunction function)
    {
        if (Templates.Create<TrafficPermitAwardItem>(null, Hud.Transform) is not { } item) return;
        item.curIco.ShowSprite(function.Icon);
        item.twoDescriptionTex.Text = function.Name;
        item.Object.SetActive(false);
    }

    /// <summary>Starts the flights of the waiting icons. In the production view they wait until its window closes.</summary>
    public static void MoveAll(ServiceUpManage hud, bool isProductionEsc)
    {
        if (!isProductionEsc && CameraController.Instance.IsProductionAreaCamera()) return;
        var target = hud.uiMainInterface.features.VaultTarget;
        foreach (var item in hud.Object.GetAllBelow<TrafficPermitAwardItem>(includeInactive: true))
            if (!item.Object.ActiveSelf)
                item.SetMove(target);
    }

    void SetMove(RectTransform target)
    {
        Object.SetActive(true);
        Transform.Move(target.Position, FlightSeconds).Ease(Eases.InQuad).OnComplete(() =>
        {
            Flight.Pulse(target);
            Object.Destroy();
        });
    }
}
