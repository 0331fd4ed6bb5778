using Quarnel.Rules;

namespace Quarnel;

/// <summary>One facility at one level. A facility that is not bought has level 0 and the values of its first level.</summary>
/// <param name="facilitiesId">The row of "SceneAreaFacility": the area's id × 100 plus the facility's index.</param>
public sealed record GoodsUpAttribute(int facilitiesId, int level)
{
    /// <summary>A facility of the current map at the level that the player has reached. The game does not use it.</summary>
    public static GoodsUpAttribute Of(int facilityId)
    {
        var owned = Player.GetRegionById($"{FacilityIds.AreaOf(facilityId)}").ItemDatas;
        return new(facilityId, owned.FirstOrDefault(item => item.Id == $"{facilityId}").Level);
    }

    public static GoodsUpAttribute Of(ItemData item) => new(item.Id.ToInt(), item.Level);

    /// <summary>The position among the facilities of its area.</summary>
    public int Index => FacilityIds.IndexOf(facilitiesId);

    /// <summary>The row of "SceneAreaItem", which all levels share.</summary>
    public int Line => Catalogue.ItemOf(facilitiesId);

    public bool IsBought => level > 0;
    public int maxLevel => Catalogue.Line(Line).Count;
    public bool IsMaxVal => level >= maxLevel;

    /// <summary>The next level; null at the maximum.</summary>
    public GoodsUpAttribute? GetNextGoodsUpData() => IsMaxVal ? null : this with { level = level + 1 };

    /// <summary>The number of different models that the facility has had up to this level.</summary>
    public int Looks => Enumerable.Range(1, level).Select(each => (this with { level = each }).modelId).Distinct().Count();

    public int MaxLooks => (this with { level = maxLevel }).Looks;

    public FacilityStep Step => Catalogue.At(Line, Math.Max(level, 1))
        ?? throw new InvalidOperationException($"Facility {facilitiesId} has no level {level}");

    public int itemId => Step.LevelItem;
    public int keyId => LevelRow.Int("list_id");
    public int modelId => LevelRow.Int("model_id");
    public bool IsTable => LevelRow.Int("table_dec") == 1;
    public bool isDiamondGoods => Step.CostsDiamonds;

    /// <summary>The price of this level before bonuses.</summary>
    public double upPrice => Step.Price;

    public int consume => Step.Consume;
    public int productPower => Step.Power;
    public FacilityProfit profitType => Step.Kind;

    /// <inheritdoc cref="FacilityStep.Profit"/>
    public double profit => Step.Profit;

    /// <summary>Earnings per game day.</summary>
    public double profit2 => Step.DailyProfit;

    public int addProsperousVal => Step.Prosperity;
    public string goodsIconName => ModelCell("icon");
    public string goodsName => NameOf(goodsPracticalName);
    public string goodsDescribe => DescriptionOf(goodsPracticalName);

    /// <summary>The key of the name and the description.</summary>
    string goodsPracticalName => ModelCell("name");

    static FacilityCatalogue Catalogue => GlobalDataManater.Economy.Facilities;

    RowData? LevelRow => MapTables.Level(itemId);

    string ModelCell(string column) => MapTables.Model(modelId).Text(column);
}
