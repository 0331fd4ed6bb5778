using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// Optional services that the venue calls. Implementers register with World.SetService.

/// <summary>The HUD over the venue.</summary>
public interface IVenueHud
{
    /// <summary>The parent for buttons that float above venue objects.</summary>
    Transform Transform { get; }

    /// <summary>Whether the storehouse is unlocked.</summary>
    bool isThreeLvUnlock { get; }

    /// <summary>The target position of flying cash.</summary>
    Vector3 CashCounter { get; }

    /// <summary>Opens the window of the storehouse.</summary>
    void WarehouseInterfaceInit();

    void DiamondOrGreenBackEffectInit(
        int iType, Vector3 startPos, Vector3 endPos, int earningsVal, int effectLayer, bool isGreenBackUp);
}

/// <summary>Animates a rise in earnings, then sets <see cref="ModelManager.StartChangeEarnings"/>.</summary>
public interface IEarningsChange
{
    float NowEarnings { set; }

    float AddEarnings { set; }
}
