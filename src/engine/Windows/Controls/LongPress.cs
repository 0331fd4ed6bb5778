namespace Quarnel.Engine;

/// <summary>Raises <see cref="Held"/> when its object has been pressed for a while, and optionally repeats it.</summary>
public sealed class LongPress : Component, IPointerDown, IPointerUp, IPointerExit, IUpdate
{
    float held;
    bool isDown;

    /// <summary>Seconds until the first call.</summary>
    public float Delay { get; set; } = 0.5f;

    /// <summary>Seconds between further calls; 0 for one call only.</summary>
    public float Repeat { get; set; }

    public Action? Held { get; set; }

    public void OnPointerDown(Pointer pointer)
    {
        isDown = true;
        held = -Delay;
    }

    public void OnPointerUp(Pointer pointer) => isDown = false;

    public void OnPointerExit(Pointer pointer) => isDown = false;

    public void Update()
    {
        if (!isDown) return;
        held += World.Time.RealDelta;
        if (held < 0) return;
        held -= Repeat;
        isDown = Repeat > 0;
        Held?.Invoke();
    }

    protected override void OnDisable() => isDown = false;
}
