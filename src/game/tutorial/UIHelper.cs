using Quarnel;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>What the guides through the first steps have in common.</summary>
public static class UIHelper
{
    /// <summary>Tells the opening story to a new player. Without guides there is none, and the game goes on at once.</summary>
    public static void ShowTutorialStory()
    {
        if (TutorialManager.IsTutorial && AssetManager.Instance.CreateObj(GameConfigs.GetUIPath("Tutorial_story")) is { } story)
            story.Transform.SetParent(World.Current.Scenes.Find("Canvas")?.Transform, keepWorld: false);
        else
            Bus.Fire("Msg_RoleAndStoryFinish");
    }
}
