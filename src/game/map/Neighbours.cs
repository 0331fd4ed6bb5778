using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// The parts of the game that the venue turns to. Whoever is such a part registers as this service of the world while it is there.

/// <summary>The HUD over the venue.</summary>
public interface IVenueHud
{
    /// <summary>Holds the buttons that stand over things of the venue.</summary>
    Transform Transform { get; }

    /// <summary>The player may use the storehouse.</summary>
    bool isThreeLvUnlock { get; }

    /// <summary>Where gained cash flies to.</summary>
    Vector3 CashCounter { get; }

    /// <summary>Opens the window of the storehouse.</summary>
    void WarehouseInterfaceInit();

    void DiamondOrGreenBackEffectInit(
        int iType, Vector3 startPos, Vector3 endPos, int earningsVal, int effectLayer, bool isGreenBackUp);
}

/// <summary>
/// Counts a rise of the earnings up before the player's eyes. Then it sets <see cref="ModelManager.StartChangeEarnings"/>.
/// </summary>
public interface IEarningsChange
{
    float NowEarnings { set; }

    float AddEarnings { set; }
}
