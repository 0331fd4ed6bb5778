using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// The openers of the area, build and management pages.
public sealed partial class ServiceUpManage
{
    public void GoodsPropertyInit(string areaName, Vector3 position, int associatId, int isGotoEmployees) => NotBuiltYet();

    public void CreateBuildingOrBuildPage(string areaName, bool isCanBuild, Transform? tf) => NotBuiltYet();

    public void FacilitiesManagementInit(bool isDefaultStatistics, string taskToAreaName) => NotBuiltYet();

    public void FacilitiesManagementNewInit() => NotBuiltYet();

    public void FullViewSynopsisItem(string areaName, bool isBuilt) => NotBuiltYet();

    public void RecommendPlateInit() => NotBuiltYet();

    public void NextAreaOnClick() => Pages.CloseAndResetView();
}
