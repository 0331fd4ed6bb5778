/*
 * Tracks running dispatches in a list matched by PlaceID, which start and end messages keep
 * current.
 */
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The dispatches in progress.</summary>
    public List<DispatchData> DispatchDatas { get; private set; } = [];

    void InitDispatches(IEnumerable<DispatchRecord> dispatches) =>
        DispatchDatas = [.. dispatches.Select(dispatch => new DispatchData(dispatch))];

    void StartDispatch(DispatchStarted message)
    {
        var dispatch = new DispatchData(message.Dispatch);
        DispatchDatas.Replace(dispatch, old => old.PlaceID == dispatch.PlaceID);
    }

    /// <summary>
    /// PlaceID is text, hence the conversion; a place that is not in the list changes nothing.
    /// </summary>
    void EndDispatch(DispatchEnded message) => DispatchDatas.RemoveAll(dispatch => dispatch.PlaceID == message.Place.ToString());
}
