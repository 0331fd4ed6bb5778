using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Shortcuts for the area windows, which exist only while a level is open. Import with <c>using static</c>.</summary>
static class AreaContext
{
    public static ServiceUpManage Hud => ServiceUpManage.instance!;

    public static GlobalDataManater Player => GlobalDataManater.Instance;

    public static MapData Map => Player.GetCurMapData();

    public static ExcelData Tables => GlobalDataManater.Tables;

    /// <summary>The sprite of the map's own currency.</summary>
    public static string CashIcon => Player.IsAnimalMap ? "zoo_hearts" : "cash";

    public static Sprite? FindSprite(string name) => name == "" ? null : Hud.GetCurSprite(name);

    public static Skin? FindSkin(string name) => AssetManager.Instance.Find<Skin>(name);

    public static string NameOf(string key) => Hud.GetLanguageMaterialsText(key);

    public static string DescriptionOf(string key) => Hud.GetLanguageMaterialsText(key, "desc_");

    public static string PerDay(double amount) => Format.Abbreviated(amount) + Format.Text("singleDay");

    /// <summary>A request about an area. On the activity map it has its own code, followed by the activity.</summary>
    public static string[] MapRequest(string code, string activityCode, params string[] fields) =>
        Map.IsActivityScene ? [activityCode, $"{Map.ActivityID}", .. fields] : [code, .. fields];

    public static void FireInTutorial(string message)
    {
        if (TutorialManager.IsTutorial) Bus.Fire(message);
    }

    /// <summary>Shows the first children and hides the rest, as for a row of stars.</summary>
    public static void ShowFirst(this Transform row, int count)
    {
        for (var i = 0; i < row.ChildCount; i++) row.Child(i).Object.SetActive(i < count);
    }
}
