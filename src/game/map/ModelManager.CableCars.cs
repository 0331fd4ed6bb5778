using Quarnel.Engine;

namespace Quarnel;

/// <summary>Guests who wait for a car of the cable way.</summary>
public sealed partial class ModelManager
{
    /// <summary>The cars of the map.</summary>
    public IReadOnlyList<SceneObject> CableCarList => [.. CableWay.OrNull()?.Cars.Select(car => car.Object) ?? []];

    /// <summary>Who waits, the first first.</summary>
    public List<string> LancheUserName { get; } = [];

    /// <summary>What runs the cars; the newest one, when the way has been raised to another level.</summary>
    internal CableCars? CableWay { get; set; }

    void QueueForCableCar(string guest) => LancheUserName.Add(guest);

    void BoardCableCars()
    {
        if (LancheUserName.Count == 0 || CableWay.OrNull() is not { } way) return;
        for (var car = 0; car < way.Cars.Count && LancheUserName.Count > 0; car++)
        {
            if (way.cableCarType[car] != CableCarType.Ready) continue;
            var guest = LancheUserName[0];
            LancheUserName.RemoveAt(0);
            way.Board(car, guest);
        }
    }
}
