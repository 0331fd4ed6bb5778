using Quarnel.Engine;

namespace Quarnel;

/// <summary>Turns a press on the scene's image into a ray for the character.</summary>
public sealed class DreamHouseInput : Component, IPointerDown
{
    public void OnPointerDown(Pointer pointer) =>
        Object.GetBelow<DreamHousePlayer>()?.CheckInput(Get<StageView>()!.RayAt(pointer.Position));
}
