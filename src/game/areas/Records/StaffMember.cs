using Quarnel.Rules;

namespace Quarnel;

/// <summary>A person who can be hired.</summary>
/// <param name="RoleId">The row of "StaffList".</param>
public readonly record struct StaffMember(int RoleId)
{
    const int RareStars = 3;

    public string Name => Row.Localized("name_");

    public int starLv => Row.Int("star_lv");

    public string Portrait => Row.Text("staff_name");

    public int Price => Row.Int("employ_price");

    /// <summary>The rows of "StaffAttributesFacade".</summary>
    public List<RowData> Traits =>
        [.. Row.Ids("attributes_ids").Select(id => Tables.Row("StaffAttributesFacade", id)).OfType<RowData>()];

    /// <summary>The row of "HotelAIRole" with the person's body, head and clothes.</summary>
    public RowData? Appearance => Tables.Rows("HotelAIRole", "model_id", RoleId).FirstOrDefault();

    /// <summary>The skin behind the person, by rarity.</summary>
    public string Backdrop => starLv switch
    {
        < RareStars => "staffCommon",
        RareStars => "staffRare",
        _ => "staffEpic",
    };

    RowData? Row => Tables.Row("StaffList", RoleId);

    public bool Has(StaffTrait trait) => Traits.Exists(row => row.Int("type") == (int)trait);
}
