using Quarnel;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Helpers shared by the tutorials.</summary>
public static class UIHelper
{
    /// <summary>Shows the opening story to a new player, or continues immediately if the tutorial is off.</summary>
    public static void ShowTutorialStory()
    {
        if (TutorialManager.IsTutorial && AssetManager.Instance.CreateObj(GameConfigs.GetUIPath("Tutorial_story")) is { } story)
            story.Transform.SetParent(World.Current.Scenes.Find("Canvas")?.Transform, keepWorld: false);
        else
            Bus.Fire(Msg.RoleAndStoryFinish);
    }
}
