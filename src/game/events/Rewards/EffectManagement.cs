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

    /// <summary>The start burst, the trail and the end burst.</summary>
    SceneObject? startEffectTf, moveEffectTf, endEffectTf;

    /// <summary>Plays the flight and then returns this object to its pool. Returns false if it has no trail to play.</summary>
    /// <param name="effectPre">The templates of the parts. Used only by the first flight.</param>
    /// <param name="onArrival">Runs when the trail reaches the end, before the end burst.</param>
    public bool GameEffectInit(FlightTemplates effectPre, Vector3 startVec, Vector3 endVec, int effectLayer, Action onArrival)
    {
        startEffectTf ??= CreatePart(effectPre.StartBurst);
        moveEffectTf ??= CreatePart(effectPre.Trail);
        endEffectTf ??= CreatePart(effectPre.EndBurst);
        if (moveEffectTf?.Get<Flight>() is not { } flight)
        {
            Finish();
            return false;
        }
        ShowPart(startEffectTf, startVec, effectLayer);
        ShowPart(moveEffectTf, startVec, effectLayer);
        Tweens.Sequence(this).Append(flight.Fly(startVec, endVec, FlightSeconds)).Call(MoveEnd).Wait(EndBurstSeconds)
            .OnComplete(Finish);
        return true;

        void MoveEnd()
        {
            moveEffectTf.SetActive(false);
            onArrival();
            ShowPart(endEffectTf, endVec, effectLayer);
        }
    }

    static void ShowPart(SceneObject? part, Vector3 position, int layer)
    {
        if (part == null) return;
        part.Transform.Position = position;
        EffectPool.SetEffectSortingOrder(part, layer);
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
        startEffectTf?.SetActive(false);
        endEffectTf?.SetActive(false);
        EffectPool.Recycle(Object);
    }
}

/// <summary>The template names of a currency flight's three parts.</summary>
public sealed record FlightTemplates(string StartBurst, string Trail, string EndBurst);
