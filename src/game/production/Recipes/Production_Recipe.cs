using Quarnel.Rules;

namespace Quarnel;

/// <summary>A recipe of a production area: a live view of its table rows and the player state.</summary>
public sealed class Production_Recipe(RowData row)
{
    /// <summary>The id that the server knows the recipe by.</summary>
    public int formulaId { get; } = row.Int("id");

    /// <summary>The material that it makes.</summary>
    public int product { get; } = row.Int("product");

    /// <summary>The number of stars on its card.</summary>
    public int level => row.Int("level");

    /// <summary>The work of one run.</summary>
    public double need_time => row.Number("need_power");

    public string name_Recipe => Dish.Name;

    public string imageStr => Dish.IconName;

    /// <summary>What the warehouse pays for one piece.</summary>
    public int soldGreenback => Dish.Price;

    /// <inheritdoc cref="Economy.RecipeBonus(RowData)"/>
    public int bonus => GlobalDataManater.Economy.RecipeBonus(row);

    /// <summary>The material id of its pages.</summary>
    public string suiPianID => row.GetValue("need_material_list");

    /// <summary>The number of pages that it takes to learn it.</summary>
    public int suiPianCount => row.Int("need_count_list");

    public bool isHave => Player.MaterialGet.Contains(row.id);

    /// <summary>The pages that the player holds.</summary>
    public Goods Pages => new GoodsInfo(suiPianID).Stock;

    public bool HasAllPages => Pages.Held >= suiPianCount;

    public string PageSprite => new GoodsInfo(suiPianID).IconName;

    /// <summary>The bonus as a text: "+12%".</summary>
    public string CaiPuShouYi => $"+{bonus}%";

    GoodsInfo Dish => new(product);

    /// <summary>The fraction of the needed pages that this many are; it may exceed 1.</summary>
    public float Progress(int pages) => suiPianCount < 1 ? 1 : (float)pages / suiPianCount;
}
