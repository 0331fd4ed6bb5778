using Quarnel.Engine;

namespace Quarnel;

/// <summary>The queue of guests for the cable cars.</summary>
public sealed partial class ModelManager
{
    public IReadOnlyList<SceneObject> CableCarList => [.. CableWay.OrNull()?.Cars.Select(car => car.Object) ?? []];

    /// <summary>The names of the waiting guests, in order.</summary>
    public List<string> LancheUserName { get; } = [];

    /// <summary>The current cable way; replaced when the facility is upgraded.</summary>
    internal CableCars? CableWay { get; set; }

    void QueueForCableCar(string guest) => LancheUserName.Add(guest);

    void BoardCableCars()
    {
        if (LancheUserName.Count == 0 || CableWay.OrNull() is not { } cableWay) return;
        for (var car = 0; car < cableWay.Cars.Count && LancheUserName.Count > 0; car++)
        {
            if (cableWay.cableCarType[car] != CableCarType.Ready) continue;
            var guest = LancheUserName[0];
            LancheUserName.RemoveAt(0);
            cableWay.Board(car, guest);
        }
    }
}
