using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>Gives a game the input of a player, through the same door.</summary>
sealed class Hands(World world, Action<float> wait)
{
    readonly Input input = world.Service<Input>();

    /// <summary>A canvas point as people read it off a picture, from the upper left corner, as a point of the screen.</summary>
    public Vector2 OnScreen(float x, float y)
    {
        var canvases = world.Service<Canvases>();
        var point = new Vector2(x, canvases.Size.Y - y);
        if (point != Vector2.Clamp(point, Vector2.Zero, canvases.Size)) throw new PlayException($"{x} {y} lies outside the picture");
        return canvases.ToScreen(point - canvases.Size / 2);
    }

    public void Hold(Vector2 point, float seconds)
    {
        input.Down(0, point);
        wait(seconds);
        input.Up(0, point);
        wait(0);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds)
    {
        input.Down(0, from);
        wait(0);
        var steps = Math.Max(2, (int)(seconds / Session.FrameTime));
        for (var i = 1; i <= steps; i++)
        {
            input.Move(0, Vector2.Lerp(from, to, (float)i / steps));
            wait(0);
        }
        input.Up(0, to);
        wait(0);
    }

    public void Type(string text)
    {
        input.Type(text);
        wait(0);
    }

    public void Press(Key key)
    {
        input.Press(key);
        wait(0);
        input.Release(key);
        wait(0);
    }
}
