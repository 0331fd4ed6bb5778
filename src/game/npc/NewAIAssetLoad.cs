using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>A preloaded template: a row of the table "NewNPCInfos".</summary>
public sealed record NewNPCInfos(string name, string type, string kind, string sex, string age);

/// <summary>Preloads the templates that NPCs are assembled from and fills a pool for each.</summary>
public sealed class NewAIAssetLoad : Singleton<NewAIAssetLoad>
{
    static readonly string[] types = ["car", "human", "eff", "item", "bubble", "animal"];

    readonly List<NewNPCInfos> loaded = [];

    /// <summary>The templates that have loaded since the last <see cref="Init"/>.</summary>
    public static IReadOnlyList<NewNPCInfos> Loaded => Instance.loaded;

    /// <summary>Starts loading. Call before each level, since a map change empties the pools.</summary>
    public static void Init()
    {
        ClearAIPrefabList();
        if (Tables.Find(Define.AIPrefabFileNameStr) is not { } table)
        {
            Log.Error("Error! aiprefabExcel is null");
            return;
        }
        foreach (var row in table.rowList) Load(row);
    }

    public static void ClearAIPrefabList() => Instance.loaded.Clear();

    /// <summary>Takes an instance from a template's pool, loading the template first if it is still pending.</summary>
    public static SceneObject? Take(string name)
    {
        var pools = ObjectPoolManager.Instance;
        if (pools.GetObject(name) is { } instance) return instance;
        if (AssetManager.Instance.Find<Template>(name) is not { } template) return null;
        pools.Init(template, Define.AINpcPreLoadNum);
        return pools.GetObject(template.Name);
    }

    static void Load(RowData row)
    {
        var info = new NewNPCInfos(
            row.GetValue("name"), row.GetValue("type"), row.GetValue("kind"), row.GetValue("sex"), row.GetValue("age"));
        if (info is { type: "human", kind: not ("body" or "head") })
            Log.Error("Error! Unknow Type:  " + info.kind);
        else if (types.Contains(info.type))
            AssetManager.Instance.FindAsync<Template>(info.name, template => OnLoaded(info, template));
    }

    static void OnLoaded(NewNPCInfos info, Template? template)
    {
        if (template == null)
        {
            Log.Error("Error! trans is null,name is: " + info.name);
            return;
        }
        Instance.loaded.Add(info);
        ObjectPoolManager.Instance.Init(template, Define.AINpcPreLoadNum);
    }
}
