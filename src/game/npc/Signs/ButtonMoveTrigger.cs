using Quarnel.Engine;

namespace Quarnel;

/// <summary>Reports a pointer that presses its object or slides onto it, so that a swipe collects a row of objects.</summary>
public sealed class ButtonMoveTrigger : Component, IPointerEnter, IPointerDown
{
    public Action<Pointer, SceneObject>? callback { get; set; }

    public void OnPointerEnter(Pointer pointer) => callback?.Invoke(pointer, Object);

    public void OnPointerDown(Pointer pointer)
    {
        // A press also enters the object, which may have been collected by then.
        if (Object.IsActive) callback?.Invoke(pointer, Object);
    }
}
