using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>Describes a material, and takes the player from the owning window to where the material comes from.</summary>
public sealed class MaterialInformationDetails : Component
{
    /// <summary>Types of the table "Material". Everything else lies in the warehouse.</summary>
    const int Product = 1, OrderMaterial = 2;

    public SceneObject itemDetailsRt = null!, productPage = null!;
    public Image curIco = null!;
    public Label curNameTex = null!, describeTex = null!;
    public RectTransform facts = null!, inputs = null!;
    public Button goButton = null!;

    /// <summary>The row of "Material" that is shown.</summary>
    public string curItemId { get; private set; } = "";

    /// <summary>Whether the popup belongs to the order window, whose products open their recipe.</summary>
    public bool isOrderInterface { get; set; }

    public bool IsShown => itemDetailsRt.IsActive;

    RowData? MaterialRow => Tables.Row("Material", curItemId.ToInt());

    /// <summary>Adds the popup, hidden, to a window.</summary>
    public static MaterialInformationDetails Create(Window owner) =>
        Templates.Create<MaterialInformationDetails>("ItemDetails", owner.Transform)!;

    /// <summary>Goes to a material's source at once.</summary>
    public void SetData(string itemId)
    {
        curItemId = itemId;
        GoToTarget();
    }

    /// <summary>Shows the popup, whose button goes to the material's source.</summary>
    public void Show(string itemId)
    {
        curItemId = itemId;
        Cues.PlayMenu(isOpen: true);
        var facade = Tables.Row("MaterialFacade", itemId.ToInt());
        var textKey = facade.Text("string");
        var isProduct = MaterialRow.Int("type") == Product;
        itemDetailsRt.SetActive(true);
        curIco.Sprite = FindSprite(facade.Text("icon_normal"));
        curNameTex.Text = NameOf(textKey);
        describeTex.Text = DescriptionOf(textKey);
        describeTex.Object.SetActive(!isProduct);
        productPage.SetActive(isProduct);
        goButton.Clicked = GoToTarget;
        if (isProduct) ShowRecipe(Tables.Rows("SceneProductRecipe", "product", itemId).FirstOrDefault());
    }

    public void ShadeHidle()
    {
        if (!IsShown) return;
        Cues.PlayMenu(isOpen: false);
        itemDetailsRt.SetActive(false);
    }

    /// <summary>Closes the owning window and opens the production view, the orders or the warehouse.</summary>
    public void GoToTarget()
    {
        Object.GetAbove<Window>()?.Close();
        switch (MaterialRow.Int("type"))
        {
            case Product:
                Hud.ProductionPageInit();
                break;
            case OrderMaterial:
                Hud.OrderInterfaceInit(curItemId);
                break;
            default:
                CameraController.Instance.LookRegion(MapTaps.Storehouse);
                Hud.WarehouseInterfaceInit();
                break;
        }
    }

    void ShowRecipe(RowData? recipe)
    {
        var needs = recipe.Pairs("need_material_list", "need_count_list").Where(need => need.Id != 0)
            .Select(need => new MaterialNeed($"{need.Id}", need.Count)).ToList();
        inputs.Object.SetActive(needs.Count > 0);
        inputs.ShowRows(needs, (MaterialItem cell, MaterialNeed need) => cell.SetData(FindSprite(need.Icon), $"{need.Count}"));
        List<Fact> shown =
        [
            new("box", "factStock", Format.Number(Hud.GetMaterialSum(curItemId))),
            new("clock", "factTime", recipe.Int("need_power") + Format.Text("secondTex")),
        ];
        if (needs.Count == 0) shown.Add(new(CashIcon, "factPrice", Format.Number(MaterialRow.Number("price"))));
        FactCard.ShowAll(facts, shown);
    }
}
