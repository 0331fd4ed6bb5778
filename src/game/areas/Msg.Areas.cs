namespace Quarnel;

// Messages about areas and their staff.
public static partial class Msg
{
    /// <summary>[string areaName, int place, string roleId] Another person has taken a staff place.</summary>
    public const string ReplaceModelEvent = "Msg_ReplaceModelEvent";

    /// <summary>
    /// [string areaId, string facilityId, float amount] The sum for a facility's floating label. The game never sends it.
    /// </summary>
    public const string TempIncomeSuccess = "Msg_tempIncomeSuccess";

    // Fired only during the tutorial, once for each action. The game listens to TutorialOpenUI, TutorialSelectItem and
    // TutorialClickUpgradeBtn.
    public const string TutorialOpenUI = "Msg_TutorialOpenUI";
    public const string TutorialOpenBuildUI = "Msg_TutorialOpenBuildUI";
    public const string TutorialSelectItem = "Msg_TutorialSelectItem";
    public const string TutorialClickUpgradeBtn = "Msg_TutorialClickUpgradeBtn";
    public const string TutorialClickStaffeBtn = "Msg_TutorialClickStaffeBtn";
    public const string TutorialClickEmployBtn = "Msg_TutorialClickEmployBtn";
    public const string TutorialClickBuildBtn = "Msg_TutorialClickBuildBtn";
}
