using System.Numerics;

namespace Quarnel;

public sealed partial class ServiceUpManage
{
    /// <summary>The body of an opener whose window does not exist yet. Delete this file with its last caller.</summary>
    void NotBuiltYet() => FunctionNotOpen();

    public void DiamondOrGreenBackEffectInit(int iType)
    {
        if (iType == 1) Counters.RollDiamonds();
        else Counters.RollCash();
    }

    public void DiamondOrGreenBackEffectInit(
        int iType, Vector3 startPos, Vector3 endPos, int earningsVal, int effectLayer, bool isGreenBackUp) =>
        DiamondOrGreenBackEffectInit(iType);
}
