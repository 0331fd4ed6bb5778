using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Ships the orders that are in stock, and throws away those that the kitchen cannot fill.</summary>
sealed class Shipping(Persona persona) : Chore(persona)
{
    public override bool TryDo()
    {
        if (Kitchen == null || !Hud.isThreeLvUnlock) return false;
        var open = Array.FindAll(OrderInfo.OnBoard(), order => !order.isRefreshTime);
        if (new TruckFleet(Map).FindFreeTruchIndex != null && Array.Find(open, order => order.isEnoughMaterial) is { } ready)
            Hands.Tap(Select(ready).shipmentsButton);
        else if (Array.Find(open, order => !order.isEnoughMaterial && !order.Needs.All(Producing.CanMake)) is { } hopeless)
            Hands.Tap(Select(hopeless).refreshButton);
        else
            return false;
        return true;
    }

    /// <summary>The notes are pinned in random places, so the player looks through them.</summary>
    OrderInterface Select(OrderInfo order)
    {
        var board = Navigator.OpenFromHud<OrderInterface>("TrucksButton");
        foreach (var note in board.Object.GetAllBelow<OrderTask>().TakeWhile(_ => board.CurSendId != order.SendId))
            Hands.Tap(note.taskButton, pause: 0.25f);
        return board;
    }
}
