using Quarnel.Pace;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>What all chores share: the game, the player's hands and sense of direction, and the play style.</summary>
sealed record Persona(GameFixture Game, Hands Hands, Navigator Navigator, Habits Habits);

/// <summary>One thing that the journey's player attends to. A chore reads the client's state and acts only by gestures.</summary>
abstract class Chore(Persona persona)
{
    /// <summary>The main task on the HUD's tip; null after the last one.</summary>
    protected static TTask? Task => Hud.uiMainInterface.taskTips.tTask;

    /// <summary>What the task asks for, in the form of <see cref="Choice.Goals"/>.</summary>
    protected static (int Kind, int Param) Goal => Task is { CanClaim: false, TaskConditions: [var condition, ..] }
        ? ((int)condition.type, int.Parse(condition.id))
        : default;

    /// <summary>The production area; null on a map that makes no goods.</summary>
    protected static AreaEmployeeAttribute? Kitchen => AreaEmployeeAttribute.Owned.FirstOrDefault(area => area.IsProduction);

    /// <summary>The areas of the current map on which no work has begun.</summary>
    protected static IEnumerable<AreaEmployeeAttribute> Sites =>
        Tables.Rows("SceneArea", "scene_id", Player.m_mapId)
            .Select(row => AreaEmployeeAttribute.Of(row.GetValue("area_id")))
            .Where(area => area is { IsAreaShieldItem: false, isBuilding: false });

    protected GameFixture Game => persona.Game;

    protected Hands Hands => persona.Hands;

    protected Navigator Navigator => persona.Navigator;

    protected Habits Habits => persona.Habits;

    /// <summary>Does the chore if it is due. Returns whether it was.</summary>
    public abstract bool TryDo();

    protected static (int Kind, int Param) Counting(int counter) => ((int)ConditionType.Cumulative, counter);
}
