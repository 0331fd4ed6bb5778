using Quarnel.Engine;

namespace Quarnel;

/// <summary>A row of dim stars, each with a child "Lit" that covers it.</summary>
public sealed class StarRow : Component
{
    /// <summary>The lit image of a star, counted from 0.</summary>
    public Transform this[int index] => Transform.Child(index).Child(0);

    /// <summary>Lights the first stars.</summary>
    public void Show(int count)
    {
        for (var i = 0; i < Transform.ChildCount; i++) this[i].Object.SetActive(i < count);
    }
}
