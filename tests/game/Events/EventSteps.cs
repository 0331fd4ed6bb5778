using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>Steps that the tests of venue events share.</summary>
static class EventSteps
{
    /// <summary>The last main task of the first map's introduction. It opens the hotel and starts the clock.</summary>
    const int LastIntroductionTask = 109;

    extension(PlayerSetup player)
    {
        public PlayerSetup OpenHotel() => player.TasksThrough(LastIntroductionTask);
    }

    extension(GameFixture game)
    {
        public IEnumerable<EventKind> Icons => game.All<TriggerEvent>().Select(icon => icon.Event.Kind);

        public static GameFixture StartWithHotel(Action<PlayerSetup>? player = null, GameOptions? options = null) =>
            GameFixture.Start(setup =>
            {
                setup.OpenHotel();
                player?.Invoke(setup);
            }, options);

        /// <summary>A stand-in for a person or a car, at the center of the screen.</summary>
        public Transform PlaceVisitor()
        {
            var ray = game.World.Service<Canvases>().ToVenue(Vector2.Zero, CameraController.Instance.CurCamera()!);
            var visitor = new SceneObject("Visitor").Transform;
            visitor.Position = ray.AtHeight(0);
            return visitor;
        }

        public void Arrive(AIActionEventType arrival, Transform? visitor = null)
        {
            Bus.Fire(Msg.AIActionEvent, arrival, visitor ?? game.PlaceVisitor());
            game.Run(0.4f);
        }

        public void TapIcon(EventKind kind) => game.Tap(Hud.eventManager.GetEventTf(kind)!.Object);

        public int CountFired(AIActionEventType type) => game.Fired(Msg.AIActionEvent).Count(args => type.Equals(args[0]));

        public void UseUpFreeEvents() => Array.Fill(UiDataManager.Instance.playerSaveData.eventFirstFree, false);
    }
}
