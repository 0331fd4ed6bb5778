using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The flight of a currency into the HUD: a burst at the start, a trail, and a burst at the counter. The object is pooled per
/// currency and keeps its three parts between flights.
/// </summary>
public sealed class EffectManagement : Component
{
    const float FlightSeconds = 1, EndBurstSeconds = 0.6f;

    SceneObject? startBurst, trail, endBurst;

    /// <summary>Plays the flight and then returns this object to its pool. Returns false if it has no trail to play.</summary>
    /// <param name="effectPre">The templates of the parts. Used only by the first flight.</param>
    /// <param name="onArrival">Runs when the trail reaches the end, before the end burst.</param>
    public bool GameEffectInit(FlightTemplates effectPre, Vector3 start, Vector3 end, int effectLayer, Action onArrival)
    {
        startBurst ??= CreatePart(effectPre.StartBurst);
        trail ??= CreatePart(effectPre.Trail);
        endBurst ??= CreatePart(effectPre.EndBurst);
        if (trail?.Get<Flight>() is not { } flight)
        {
            Finish();
            return false;
        }
        ShowPart(startBurst, start, effectLayer);
        ShowPart(trail, start, effectLayer);
        Tweens.Sequence(this).Append(flight.Fly(start, end, FlightSeconds)).Call(MoveEnd).Wait(EndBurstSeconds)
            .OnComplete(Finish);
        return true;

        void MoveEnd()
        {
            trail.SetActive(false);
            onArrival();
            ShowPart(endBurst, end, effectLayer);
        }
    }

    static void ShowPart(SceneObject? part, Vector3 position, int layer)
    {
        if (part == null) return;
        part.Transform.Position = position;
        EffectPool.SetLayer(part, layer);
        part.SetActive(true);
    }

    SceneObject? CreatePart(string template)
    {
        var part = Templates.Create(template, Transform);
        part?.SetActive(false);
        return part;
    }

    void Finish()
    {
        startBurst?.SetActive(false);
        endBurst?.SetActive(false);
        EffectPool.Recycle(Object);
    }
}

/// <summary>The template names of a currency flight's three parts.</summary>
public sealed record FlightTemplates(string StartBurst, string Trail, string EndBurst);
