using Quarnel.Rules;

namespace Quarnel;

/// <summary>The figures that an area's page shows. The numbers are those of "SceneArea.area_show".</summary>
public enum AreaUiType { None, Service, Daily, Parking, Cleaning, Power }

/// <summary>The groups of the statistics. The numbers are those of "SceneArea.showType".</summary>
public enum AreaGroup { None, Rooms, Service, Entertainment, Manufacturing }

/// <summary>
/// Describes one area of the current map, built or not. Everything is read from the tables and the player state on demand, so a
/// record is never out of date.
/// </summary>
public sealed class AreaEmployeeAttribute(string name)
{
    readonly RowData? row = MapTables.Area(name);

    public static AreaEmployeeAttribute Of(string areaName) => Hud.CompareAreaEmployeeAttribute(areaName);

    /// <summary>The areas that the player owns on the current map, finished or not.</summary>
    public static IEnumerable<AreaEmployeeAttribute> Owned => Map.RegionDatas.Select(region => Of(region.RegionName));

    /// <summary>Null until construction starts.</summary>
    public RegionData? Region => Player.GetRegion(name);

    // Description

    public string areaName => name;
    public int id => row.Int("id");
    public int areaType => row.Int("area_type");
    public int productType => Numbers.Int("product_type");
    public bool IsProduction => productType == 1;
    public int listLevel => row.Int("show_level");
    public AreaGroup statisticsShowType => (AreaGroup)row.Int("showType");
    public AreaUiType areaAttributeUiType => (AreaUiType)row.Int("area_show");
    public string areaIcon => Cell("icon");
    public string areaBuildIco => Cell("icon_building");
    public string areaFunctionIco => Cell("icon_function");
    public string functionDescribe => Cell(Hud.useLanguage == "Chinese" ? "des_function_Chinese" : "des_function_English");
    public string areaNameText => Texts.Localized("");
    public string areaDescribe => Texts.Localized("desc_");
    public string openTime => Cell("openTime");

    /// <summary>Whether the build list hides the area, as it does ways and entrances.</summary>
    public bool IsAreaShieldItem => row.Int("showInUI") == 0;

    // Construction

    /// <summary>True from the start of construction on.</summary>
    public bool isBuilding => Region != null;

    public bool IsBuilt => Region is { IsBuilded: true };
    public double buildtimeRemaining => Region?.SurplusBuildTime ?? 1;

    /// <summary>In seconds, after the bonuses of staff and managers.</summary>
    public int buildTotalTime => Economy.BuildSeconds(id, Map.Staff, Player);

    /// <summary>After the bonuses of cards.</summary>
    public long buildPrice => Economy.BuildPrice(id, Player);

    public GoodsAmount[] BuildMaterials => GoodsAmount.Read(Numbers, "need_material_list", "need_count_list");

    // Facilities

    public List<GoodsUpAttribute> Facilities => [.. Region?.ItemDatas.Select(GoodsUpAttribute.Of) ?? []];

    /// <summary>The levels reached out of all levels that cash can buy, from 0 to 1.</summary>
    public float goodsUpAllProgress
    {
        get
        {
            var counted = Facilities.FindAll(facility => !facility.isDiamondGoods);
            return counted.Count == 0 ? 1 : (float)counted.Sum(each => each.level) / counted.Sum(each => each.maxLevel);
        }
    }

    /// <summary>The electricity of the area and its facilities; for an unbuilt area, what it would use.</summary>
    public int ElectricityUse => Player.CalRegionConsumeByName(name);

    /// <summary>The electricity of the area without its facilities. The game does not use it.</summary>
    public int consumeOxygen => Numbers.Int("consume");

    public int goodsConsumeOxygen => ElectricityUse - consumeOxygen;

    /// <summary>The seconds that facilities add to one staff action.</summary>
    public double curAreaTime =>
        Facilities.Where(each => each.IsBought && each.profitType == FacilityProfit.Seconds).Sum(each => each.profit);

    // Income

    public bool ShowsDailyIncome => areaAttributeUiType is AreaUiType.Daily or AreaUiType.Parking or AreaUiType.Cleaning;

    /// <summary>The UI text that names what the area's page shows as earnings.</summary>
    public string EarningsCaption => ShowsDailyIncome ? "factIncome" : "factPerGuest";

    /// <summary>What one guest pays, with all bonuses.</summary>
    public long curEarnings => Region is { } region ? Economy.GuestPayment(region, Player) : 0;

    /// <summary>The daily income that needs no guest, with all bonuses.</summary>
    public long curRegularIncome => Region is { } region ? Economy.DailyIncome(region, Player) : 0;

    public double TotalIncome => Region?.TotalIncome() ?? 0;

    public double NetIncome => TotalIncome - TotalPay;

    /// <summary>Whether the area earns nothing until staff are hired.</summary>
    public bool IsIdle => Region is { } region && Economy.IsIdle(region, Player);

    /// <summary>The earnings that the area's page showed last; its next count-up starts here.</summary>
    public long originalVal { get; set; }

    // Staff

    public string staffName => DescriptionOf(Cell("staff_type"));
    public string staff_icon => Cell("staff_icon");
    public int haveDayShiftSum => Region?.m_dayEmployeeNum ?? 0;
    public int needDayShiftMaxSum => Numbers.Int("staff_max");
    public int employeeVacancy => Region?.m_employeeVacancy ?? 0;
    public IReadOnlyList<EmployeeAttributes> Staff => Region?.employeeIdList ?? [];

    /// <summary>The number of guests that one employee can serve.</summary>
    public int customerNum => Numbers.Int("customer_num");

    public int GuestCapacity => haveDayShiftSum * customerNum;

    /// <summary>The price of a hire in the management window. The talent market has its own prices.</summary>
    public int employPrice => Species.Int("employ_price");

    /// <summary>One employee's wage per payment.</summary>
    public int settlementPrice => Species.Int("settlement_price");

    /// <summary>The pause between two payments, in seconds.</summary>
    public int staffExpenseCd => Numbers.Int("staff_expense_cd");

    /// <summary>One employee's wage per game day.</summary>
    public long daySettlementPrice => (long)settlementPrice * (Economy.Day / (staffExpenseCd + 1));

    public double TotalPay => Region?.TotalPay() ?? 0;

    /// <summary>Whether the area employs one person for each of its tables.</summary>
    public bool staffCheck => row.Int("staff_check") == 1;

    /// <summary>The number of bought tables.</summary>
    public int clickMaxSum => Facilities.Count(facility => facility is { IsBought: true, IsTable: true });

    /// <summary>Whether the area lacks the staff it needs to work.</summary>
    public bool isOpenHire => IsBuilt && haveDayShiftSum < Math.Min(needDayShiftMaxSum, staffCheck ? clickMaxSum : 1);

    /// <summary>The seconds for one staff action, before bonuses.</summary>
    public int handleTime => row.Int("handle_time");

    /// <summary>The seconds for one staff action, after staff traits.</summary>
    public double staffReduceTime => Economy.WithStaff(handleTime, StaffTrait.ActionTime, Region?.Staff ?? []);

    public double roomCleaningTime => Tables.Row("Config", ConfigRow.RoomCleaningSeconds).Number("deploy");

    public int RoomsCleaned => handleTime == 0 ? 0 : (int)(roomCleaningTime * haveDayShiftSum / handleTime);

    static Economy Economy => GlobalDataManater.Economy;

    RowData? Texts => AreaName.Texts(Tables, row.Int("scene_id"), name);

    RowData? Numbers => Tables.Row("SceneAreaNumber", id);

    RowData? Species => Tables.Row("SceneAreaStaffSpecies", Numbers.Int("staff_id"));

    string Cell(string column) => row.Text(column);
}
