using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The production area's drinks machine. When it is full, a button above it collects its money.</summary>
public sealed partial class ModelManager
{
    const string MachineButton = "VendingMachine", EmptyMachine = "2";

    bool isMachineFull;
    Vector3 machineTop;

    /// <summary>The button over the machine.</summary>
    public SceneObject? moneyObj { get; private set; }

    public bool showDropMoney => moneyObj.IsAlive();

    /// <summary>Creates the button that requests the machine's money from the server.</summary>
    public void ShowDropMoney()
    {
        var (map, hud) = (MapTraits.Current, Hud);
        var machine = Facilities(map.OrderArea).LastOrDefault(model => model.Kind == map.DrinksMachine)?.Transform;
        if (hud == null || machine == null) return;
        // Created under its parent, because a canvas without one takes the size of the screen.
        moneyObj = Templates.Create("DropMoneyCount", hud.Transform);
        if (moneyObj == null) return;
        moneyObj.Name = MachineButton;
        moneyObj.Transform.Find("Image/Text")?.Object.SetActive(false);
        machineTop = machine.Position + machine.Forward * 0.45f + new Vector3(0, 2.4f, 0);
        PlaceDrinksButton();
        moneyObj.Transform.LocalScale *= 0.7f;
        moneyObj.GetBelow<Button>()?.Clicked =
            () => Requests.Post(SocketMessage.Net_OrderAreaDropMoney, EmptyMachine, map.DrinksArea);
    }

    /// <summary>Shows the button while the player is in the production view and the machine is full.</summary>
    void CheckDrinksMoney()
    {
        var isFull = Player.IsInProduct && !Player.IsForceTutorial
            && Player.ShowDropMoneyTime != 0 && Player.ShowDropMoneyTime < Player.GetCurServerTimeStamp();
        if (isFull) PlaceDrinksButton();
        if (isFull == isMachineFull || Hud is not { } hud) return;
        isMachineFull = isFull;
        if (isFull && !showDropMoney) ShowDropMoney();
        foreach (var button in hud.Transform.Children)
            if (button.Name == MachineButton)
                button.Object.SetActive(isFull);
    }

    /// <summary>Runs every frame, because the shape of the screen can change.</summary>
    void PlaceDrinksButton() =>
        moneyObj.OrNull()?.Transform.Position = SceneHelper.Instance.WorldToUIPos(machineTop) + new Vector3(0, 20, 0);

    /// <summary>Plays the cash effect after the server has paid.</summary>
    void OnDrinksMoneyPaid(string requestCode)
    {
        if (requestCode != SocketMessage.Net_OrderAreaDropMoney || !moneyObj.IsAlive()) return;
        var cash = (int)Map.LastCashGain;
        if (Hud is { } hud)
        {
            var (from, to) = (moneyObj.Transform.Position, hud.uiMainInterface.cashIco.Position);
            hud.DiamondOrGreenBackEffectInit((int)FlightCurrency.Cash, from, to, cash, effectLayer: 2, isGreenBackUp: true);
        }
        moneyObj.Destroy();
        moneyObj = null;
    }
}
