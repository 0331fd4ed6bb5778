using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The kind of guest that a progress bar belongs to.</summary>
public enum CustomType
{
    none,
    normalGambler,
    vipGambler,
    luxuryGambler,
    guideGambler,
    companionGambler,
    changeClother,
    companionVisitTurist,
    vampire,
}

/// <summary>A timed action of a person, shown by an <see cref="EventProgressBar"/>.</summary>
/// <param name="AreaId">The row of "SceneArea" that earns.</param>
public sealed record GuestService(Transform Person, float Seconds, RegionEarnType Type, string AreaId)
{
    /// <summary>Values of <see cref="Condition"/>. Any higher value pays, but warns of a shortage.</summary>
    public const int NoCondition = -1, Failed = 0, Succeeded = 1;

    /// <summary>The outcome of the service.</summary>
    public int Condition { get; init; } = NoCondition;

    public CustomType Guest { get; init; }

    public string FacilityId { get; init; } = "";

    public IReadOnlyList<int> SettledTables { get; init; } = [];

    public bool IsInChipRoom => Area?.GetValue("area_id") == AreaName.ChipRoom;

    RowData? Area => Tables.Row("SceneArea", AreaId);

    /// <summary>An entering guest pays to the area named by "area_skip", if any. A leaving guest has no outcome.</summary>
    public GuestService Directed(bool isComeIn) =>
        !isComeIn ? this with { Condition = NoCondition }
        : Area.Int("area_skip") is > 0 and var payee ? this with { AreaId = $"{payee}" }
        : this;

    /// <param name="index">Echoed by the reply, to find the bar again.</param>
    public string[] PaymentRequest(int index)
    {
        var map = Map;
        if (map.IsActivityScene) return [SocketMessage.Net_activityImmediateIncome, $"{map.ActivityID}", AreaId, $"{index}"];
        var isProductionArea = Tables.Row("SceneAreaNumber", AreaId).Int("product_type") == 1;
        return [SocketMessage.Net_immediateIncome, AreaId, $"{index}", isProductionArea ? "1" : "0", "2"];
    }
}
