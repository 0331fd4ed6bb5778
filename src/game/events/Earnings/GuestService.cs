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
/// <param name="progressTime">How long the bar takes to fill.</param>
/// <param name="AreaId">The row of "SceneArea" that earns.</param>
public sealed record GuestService(Transform curPersonTf, float progressTime, RegionEarnType curSendType, string AreaId)
{
    /// <summary>Values of <see cref="curCondition"/>. Any higher value pays, but warns of a shortage.</summary>
    public const int NoCondition = -1, Failed = 0, Succeeded = 1;

    /// <summary>The outcome of the service.</summary>
    public int curCondition { get; init; } = NoCondition;

    public CustomType curGuestType { get; init; }

    public string curFacilityId { get; init; } = "";

    public IReadOnlyList<int> tableId { get; init; } = [];

    public bool IsChipRoom => Area?.GetValue("area_id") == AreaName.ChipRoom;

    RowData? Area => Tables.Row("SceneArea", AreaId);

    /// <summary>An entering guest pays to the area named by "area_skip", if any. A leaving guest has no outcome.</summary>
    public GuestService Directed(bool isComeIn) =>
        !isComeIn ? this with { curCondition = NoCondition }
        : Area.Int("area_skip") is > 0 and var payee ? this with { AreaId = $"{payee}" }
        : this;

    /// <param name="index">Echoed by the reply, to find the bar again.</param>
    public string[] PaymentRequest(int index)
    {
        if (Map.IsActivityScene) return [SocketMessage.Net_activityImmediateIncome, $"{Map.ActivityID}", AreaId, $"{index}"];
        var isProductionArea = Tables.Row("SceneAreaNumber", AreaId).Int("product_type") == 1;
        return [SocketMessage.Net_immediateIncome, AreaId, $"{index}", isProductionArea ? "1" : "0", "2"];
    }
}
