using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The people who are out.</summary>
    public List<DispatchData> DispatchDatas { get; private set; } = [];

    void InitDispatches(IEnumerable<DispatchRecord> dispatches) =>
        DispatchDatas = [.. dispatches.Select(dispatch => new DispatchData(dispatch))];

    void StartDispatch(DispatchStarted news)
    {
        var dispatch = new DispatchData(news.Dispatch);
        DispatchDatas.Replace(dispatch, old => old.PlaceID == dispatch.PlaceID);
    }

    void EndDispatch(DispatchEnded news) => DispatchDatas.RemoveAll(dispatch => dispatch.PlaceID == news.Place.ToString());
}
