namespace Quarnel.Rules;

/// <summary>The row ids of "SceneAreaFacility", which combine an area's id with a facility's index in that area.</summary>
public static class FacilityIds
{
    const int PerArea = 100;

    public static int Of(int areaId, int index) => areaId * PerArea + index;

    public static int AreaOf(int facilityId) => facilityId / PerArea;

    public static int IndexOf(int facilityId) => facilityId % PerArea;
}
