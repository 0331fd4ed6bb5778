/*
 * Holds one mall per map, rebuilt at login and replaced whole when a mall changes.
 */
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The mall of each map.</summary>
    public List<AlpsMallData> curAlpsMallData { get; private set; } = [];

    void InitMalls(IReadOnlyList<MallRecord> malls) =>
        curAlpsMallData = [.. malls.Select(mall => new AlpsMallData(mall, ServerNow))];

    void UpdateMall(MallChanged message)
    {
        var mall = new AlpsMallData(message.Mall, ServerNow);
        curAlpsMallData.Replace(mall, old => old.sceneId == mall.sceneId);
    }

    /// <summary>
    /// The purchase goes to the current map's mall, and nothing happens if that map has none.
    /// </summary>
    void BuyMallSlot(MallSlotBought message) =>
        curAlpsMallData.Find(mall => mall.sceneId == m_mapId)?.haveBoughtId.Add(message.Slot);
}
