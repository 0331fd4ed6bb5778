/*
 * Add reads the chain files once for each NPC family, then has a MapChains write the action and
 * spawn rows of each map that has a "born_area". Only then does AddTemplates collect the names of
 * the models to pool. That order matters, because the chains add prop rows on first use and the
 * template list is read from those rows. The role and vehicle tables must be filled before Add is
 * called.
 */
namespace Quarnel.Rules.Generation;

/// <summary>
/// Generates the action, spawn, condition and prop tables from the chain files, and the list of pooled templates.
/// </summary>
public static class BehaviourTables
{
    const int ScriptedMap = 1;

    /// <summary>The templates that NPC code takes from the pools by name.</summary>
    static readonly (string Name, string Type)[] fixedTemplates =
    [
        ("NewShadow", "item"), ("VQ_meicao002", "item"), ("VQ1_qipao", "bubble"), ("VQ1_biaoqingkuang", "bubble"),
        ("VQ_UI_productOrder", "bubble"), ("EFF_shuijiao_daren", "eff"), ("EFF_shuijiao_xiaohai", "eff"),
    ];

    /// <summary>The folder of the chain files, relative to the content folder, and their extension.</summary>
    public static (string Folder, string Extension) Sources => (ChainScript.Folder, ChainScript.Extension);

    internal static void Add(string contentFolder, WorldDefinition world, ExcelData tables)
    {
        var (scripted, roles) = (new ChainScript(contentFolder, "scripted"), new ChainScript(contentFolder, "roles"));
        foreach (var map in world.Areas.Where(area => area.Name == "born_area").Select(area => area.Map))
            new MapChains(map == ScriptedMap ? scripted : roles, map, world, tables).AddRows();
        AddTemplates(world, tables);
    }

    static void AddTemplates(WorldDefinition world, ExcelData tables)
    {
        var table = tables.Open("NewNPCInfos");
        // Starting with the empty name makes AddTemplate skip blank cells. A name is added once,
        // so the first use decides its type, kind, sex and age, and the fixed templates come
        // before all others.
        var known = new HashSet<string> { "" };
        foreach (var (name, type) in fixedTemplates) AddTemplate(name, type);
        foreach (var role in tables.Rows("HotelAIRole"))
        {
            // A role without a head is an animal: its body is added as one, and the blank head
            // below is skipped.
            var isAnimal = role.GetValue("role_head") == "";
            AddTemplate(role.GetValue("role_body"), isAnimal ? "animal" : "human", "body", role);
            AddTemplate(role.GetValue("role_head"), "human", "head", role);
        }
        foreach (var vehicle in tables.Rows("HotelAIVehicle")) AddTemplate(vehicle.GetValue("model_name"), "car");
        foreach (var prop in tables.Rows("HotelAIProp")) AddTemplate(prop.GetValue("model_name"), "item");
        // Goods count only if their map has a production action table. Each of these must have a
        // MaterialFacade row by now.
        foreach (var goods in world["goods"].rowList.Where(goods => ActionTables.OfProduction(goods.GetValue("map")) != ""))
            AddTemplate(tables.Row("MaterialFacade", goods.id)!.GetValue("productModel"), "item");

        void AddTemplate(string name, string type, string kind = "", RowData? role = null)
        {
            if (known.Add(name))
                table.Add(table.rowList.Count + 1,
                    ("name", name), ("type", type), ("kind", kind),
                    ("sex", role?.Int("sex") ?? -1), ("age", role?.Int("age") ?? -1));
        }
    }
}
