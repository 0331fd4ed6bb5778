using Quarnel.Engine;

namespace Quarnel;

/// <summary>Reports the number of guests in the venue, except lodgers, which the HUD counts by their rooms.</summary>
sealed class GuestCensus
{
    readonly List<Component> guests = [];
    int reported;

    /// <summary>Counts a guest of either kind of spawner until it is destroyed.</summary>
    public void Add(Component guest) => guests.Add(guest);

    public void Update()
    {
        guests.RemoveAll(static guest => guest.IsDestroyed);
        var count = 0;
        foreach (var guest in guests)
            if (guest is AIAction { LiveRoomName: "" } or NPCAction { npcData.LiveRoomName: "" })
                count++;
        if (count == reported) return;
        reported = count;
        Bus.Fire(Msg.UpdateInsideCustomNum, $"{count}");
    }
}
