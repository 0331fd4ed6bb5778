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

    /// <summary>The fill of a progress bar, which turns gold when it is full.</summary>
    public static Skin? ProgressSkin(float progress) => FindSkin(progress >= 1 ? "barGold" : "barGreen");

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

    /// <summary>Draws an image pale and gray, for something that the player does not have yet.</summary>
    public static void SetFaded(this Image image, bool isFaded)
    {
        image.Color = Color.White.WithAlpha(isFaded ? 0.4f : 1);
        image.Object.SetGray(isFaded);
    }

    /// <summary>Scrolls a list whose rows have been exchanged to its top, and lets the rows rise in again.</summary>
    public static void Restart(this ScrollView list)
    {
        list.NormalizedPosition = new(0, 1);
        list.Content.Object.SetActive(false);
        list.Content.Object.SetActive(true);
    }

    /// <summary>Shows the first children and hides the rest, as for a row of stars.</summary>
    public static void ShowFirst(this Transform row, int count)
    {
        for (var i = 0; i < row.ChildCount; i++) row.Child(i).Object.SetActive(i < count);
    }
}
