/*
 * Keeps banknotes as pooled models under holder objects, keyed by the request index that ties a
 * server reply to its note. Dropping adds an entry, and clicking one only sends a request through
 * DeskMoney. When the reply arrives, DeskMoney.CollectDropMoney calls Remove with the same index
 * and starts the cash flight where the note lay.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Banknotes that customers drop on the floor, as an alternative to the labels of <see cref="DeskMoney"/>. The game drops none.
/// </summary>
public sealed class FloorMoney
{
    const string NoteTemplate = "VQ_meicao002", FallAnimation = "EFF_dishangchaopiao";
    const int MaxNotes = 20, Indexes = 1000, MaxTwistDegrees = 10;

    static readonly Vector3 dropOffset = new(-0.5f, 2.2f, -0.5f);

    /// <summary>By request index.</summary>
    readonly Dictionary<int, (SceneObject Holder, string RegionName)> notes = [];

    int dropped;

    public IEnumerable<Transform> Notes => notes.Values.Select(note => note.Holder.Transform);

    static DeskMoney Money => AIFactory.Instance.Money;

    public void DropMoney(string regionName, Transform roleTf, string relationId)
    {
        if (notes.Count >= MaxNotes) return;
        if (NewAIAssetLoad.Take(NoteTemplate) is not { } model)
        {
            LogUtil_qbt.LogError("AI-- VQ_meicao002 obj not found!");
            return;
        }
        var holder = new SceneObject("DropMoney_" + relationId);
        var twist = holder.World.Random.Next(-MaxTwistDegrees, MaxTwistDegrees);
        holder.Transform.Position = roleTf.Position + dropOffset;
        holder.Transform.Rotation = roleTf.Rotation * Angles.ToRotation(0, twist, 0);
        // The model must be the holder's first child, because Remove finds it with Child(0).
        model.Transform.SetParent(holder.Transform, keepWorld: false);
        // A clicked note goes back to the pool with its collider off, so a reused model needs it
        // on again.
        model.GetBelow<BoxCollider>()!.Enabled = true;
        model.Get<Animator>()!.Play(FallAnimation);
        // Indexes run from 201 to 1200 and then repeat, so none equals LabelIndex (200) or 0.
        notes[DeskMoney.LabelIndex + 1 + dropped++ % Indexes] = (holder, regionName);
        TutorialStep.Complete(NewTutorialType.StartProductAI);
    }

    /// <summary>Requests the income of one note, which disappears when the reply comes.</summary>
    public void ClickDropMoney(Transform moneyTf)
    {
        var (index, note) = notes.FirstOrDefault(note => note.Value.Holder.Transform == moneyTf);
        // Index 0 means no note matched; a disabled collider marks a note already requested, so a
        // second click books nothing.
        if (index == 0 || note.Holder.GetBelow<BoxCollider>() is not { Enabled: true } collider) return;
        collider.Enabled = false;
        Money.Request(note.RegionName, index, 1);
    }

    public void CollectAllMoney()
    {
        // Listed before Clear empties the dictionary, leaving out notes whose own request is
        // already sent.
        var uncollected = notes.Values.Where(note => note.Holder.GetBelow<BoxCollider>()!.Enabled).ToList();
        Clear();
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.ReceiveRoleMoney, DeskMoney.EveryDesk);
        if (uncollected is [.., var last]) Money.Request(last.RegionName, DeskMoney.LabelIndex, uncollected.Count);
    }

    /// <summary>Removes the note with a request index and returns where it lay; null if there is none.</summary>
    internal Vector3? Remove(int index)
    {
        if (!notes.Remove(index, out var note)) return null;
        var model = note.Holder.Transform.Child(0);
        // Read before the model returns to the pool.
        var position = model.Position;
        ObjectPoolManager.Instance.Recycle(model.Object);
        note.Holder.Destroy();
        return position;
    }

    internal void Clear()
    {
        foreach (var index in notes.Keys.ToArray()) Remove(index);
    }
}
