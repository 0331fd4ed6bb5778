using Quarnel.Engine;

namespace Quarnel;

/// <summary>Tells the HUD how many guests are in the venue. It leaves out lodgers, whom the HUD counts by their rooms.</summary>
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
        if (count != reported) Bus.Fire(Msg.UpdateInsideCustomNum, $"{reported = count}");
    }
}
