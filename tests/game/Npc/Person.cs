using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>A person or a vehicle of either family, as a test sees it.</summary>
sealed record Person(SceneObject Object)
{
    public Walker Walker => Object.Get<Walker>()!;
    public Appearance Looks => Object.Get<Appearance>()!;
    public Vector3 Position => Object.Transform.Position;
    public RowData? Row => Object.Get<NPCAction>()?.npcData.CurActionRowData ?? Object.Get<AIAction>()?.Row;

    /// <summary>The current step as "chain.label".</summary>
    public string Step => Row?.GetValue("desc") ?? "";

    public string Room => Object.Get<NPCAction>()?.npcData.LiveRoomName ?? Object.Get<AIAction>()?.LiveRoomName ?? "";
    public bool IsVehicle => Object.Get<AIAction>() is { } role && role is not AIRoleAction;

    public override string ToString() => $"{Object.Name} at {Position:0.0} on {Step}";
}

static class PersonQueries
{
    extension(GameFixture game)
    {
        public IReadOnlyList<Person> People =>
            [.. game.All<Walker>().Select(walker => new Person(walker.Object)).Where(person => person.Row != null)];

        /// <summary>Everybody whose step starts like this: "meal." or "meal.eat".</summary>
        public IReadOnlyList<Person> PeopleOn(string step) => [.. game.People.Where(person => person.Step.StartsWith(step))];

        /// <summary>Runs the game in long frames until an NPC is on a step.</summary>
        public Person WaitForStep(string step, float seconds = 300)
        {
            game.SkipUntil(() => game.PeopleOn(step).Count > 0, seconds, "somebody on " + step);
            return game.PeopleOn(step)[0];
        }

        /// <summary>Moves the camera to a person or a vehicle, and taps there.</summary>
        public void TapPerson(Person person)
        {
            CameraController.Instance.SetTargetPos(person.Position);
            game.Run(1.5f);
            game.Tap(person.Position + Vector3.UnitY, wait: 1);
        }

        /// <summary>Taps the money that customers have left in the production view.</summary>
        public void CollectMoney()
        {
            while (AIFactory.Instance.GetDropMoney() is { } label) game.Tap(label.Object);
        }

        public void SkipUntil(Func<bool> isDone, float seconds, string what)
        {
            const float frame = 0.1f;
            for (var waited = 0f; !isDone(); waited += frame)
            {
                Assert.True(waited < seconds, $"Waited {seconds} s for {what}:\n{string.Join('\n', game.People)}");
                game.Frame(frame);
            }
        }
    }
}
