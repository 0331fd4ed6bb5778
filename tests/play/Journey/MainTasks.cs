namespace Quarnel.Play;

/// <summary>Claims finished main tasks, and taps "Go" once for each new one to see where it leads.</summary>
sealed class MainTasks(Persona persona) : Chore(persona)
{
    readonly HashSet<string> seen = [];

    public override bool TryDo()
    {
        if (Task is not { } task || !task.CanClaim && !seen.Add(task.TaskID)) return false;
        var isClaim = task.CanClaim;
        Navigator.TapTaskTip();
        if (isClaim) Hands.Await(() => Task != task, $"the claim of task {task.TaskID}");
        Game.FollowTutorial();
        return true;
    }
}
