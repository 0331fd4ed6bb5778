using Quarnel.Rules;

namespace Quarnel;

/// <summary>Dresses a role that is a person: its own appearance, the outfits of its rows, and its props.</summary>
sealed class RoleWardrobe(AIRoleAction role)
{
    RowData? own, worn;

    public string Age => own.Text("age");

    string Sex => own.Text("sex");

    Appearance Appearance => role.Looks.Appearance;

    /// <summary>Makes a row of "HotelAIRole" the person's own appearance. Returns false if its body does not exist.</summary>
    public bool ChangeModel(string roleId)
    {
        own = Tables.Row(RoleRows.People, roleId);
        if (own == null)
        {
            LogUtil_qbt.LogError($"AI-- Exception model error:{role.Name},modelId:{roleId}");
            return false;
        }
        if (!Wear(own)) return false;
        if (!Appearance.InitShadow()) LogUtil_qbt.LogError("AI-- Exception shodow not load");
        return true;
    }

    /// <summary>Wears the row's outfit, or the person's own appearance if the row has none.</summary>
    public void SetModel(RowData row)
    {
        var outfit = row.GetValue("model_id") == "" ? own : RoleRows.OutfitOf(row, Age, Sex);
        if (outfit != null && outfit != worn) Wear(outfit);
    }

    /// <summary>
    /// Replaces the props with those of a row. Returns the animation that the first covering prop dictates, or "".
    /// </summary>
    public string SetProp(RowData row)
    {
        Appearance.DestroyProp();
        var animation = "";
        foreach (var prop in RoleRows.PropsOf(row, Age, Sex))
        {
            if (prop == null)
            {
                LogUtil_qbt.LogError($"AI-- Error! curPropRowData is null:{role.Name},propId:{row.GetValue("prop_id")}");
                return "";
            }
            if (!Appearance.AddProp(prop))
                LogUtil_qbt.LogError($"AI-- Exception:{prop.GetValue("model_name")},action:{role.ActionId},name:{role.Name}");
            else if (animation == "" && prop.Int("cover") == 1)
                animation = prop.GetValue("animate_name");
        }
        return animation;
    }

    /// <summary>Empty cells of an outfit keep the person's own body, head or clothes.</summary>
    bool Wear(RowData outfit)
    {
        worn = outfit;
        var (body, head, clothes) = (CellOf("role_body"), CellOf("role_head"), CellOf("role_pic"));
        var problem = $"AI-- Exception model error:{role.Name},modelId:{outfit.id}";
        if (!Appearance.SetBody(body))
        {
            LogUtil_qbt.LogError($"{problem},bodyStr:{body}");
            return false;
        }
        if (!Appearance.SetHead(head)) LogUtil_qbt.LogError($"{problem},headStr:{head}");
        if (!Appearance.SetClothes(clothes))
            LogUtil_qbt.LogError($"AI-- Exception mat is null: {clothes},modelId:{outfit.id},name:{role.Name}");
        return true;

        string CellOf(string column) => Appearance.WornCell(outfit, own!, column);
    }
}
