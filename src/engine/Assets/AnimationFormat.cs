/*
 * Saves and loads clip sets, outfits and casts as a plain sequence of values without field names.
 * AssetKinds registers each public Write method with its reader, and the two must agree on order,
 * type and encoding, because one value too many or too few shifts everything after it. A clip set
 * goes state by state and leaves its clips to WriteClip and ReadClip. The name of the set, outfit
 * or cast is not part of the data; the reader receives it as an argument.
 */
namespace Quarnel.Engine;

/// <summary>Binary package format of clip sets, outfits and casts.</summary>
static class AnimationFormat
{
    public static void Write(AssetWriter writer, ClipSet set)
    {
        writer.WriteText(set.First);
        writer.Write7BitEncodedInt(set.States.Count());
        foreach (var state in set.States)
        {
            writer.WriteText(state);
            var clips = set.ClipsOf(state);
            writer.Write7BitEncodedInt(clips.Length);
            // A clip that several states use is written once and later only by index, so after
            // reading, those states again hold the same object.
            foreach (var clip in clips) writer.WriteShared(clip, () => WriteClip(writer, clip));
        }
    }

    public static ClipSet ReadClips(AssetReader reader, string name)
    {
        var first = reader.ReadText();
        var states = new Dictionary<string, Clip[]>();
        for (var count = reader.Read7BitEncodedInt(); count > 0; count--)
        {
            var state = reader.ReadText();
            var clips = states[state] = new Clip[reader.Read7BitEncodedInt()];
            for (var i = 0; i < clips.Length; i++) clips[i] = (Clip)reader.ReadShared(() => ReadClip(reader));
        }
        return new ClipSet(name, states, first);
    }

    static void WriteClip(AssetWriter writer, Clip clip)
    {
        writer.WriteText(clip.Name);
        writer.Write(clip.Seconds);
        writer.Write(clip.Loops);
        writer.Write(clip.Pace);
        writer.Write(clip.Rolls);
        var poses = clip as PoseClip;
        // The flag tells ReadClip which of the two layouts follows. A clip that is neither a
        // PoseClip nor a PartClip fails at the cast below.
        writer.Write(poses != null);
        if (poses != null)
        {
            writer.WriteText(poses.Skeleton.Name);
            writer.Write7BitEncodedInt(poses.Frames.Count);
            foreach (var frame in poses.Frames) writer.WriteArray(frame);
            return;
        }
        var tracks = ((PartClip)clip).Tracks;
        writer.Write7BitEncodedInt(tracks.Count);
        foreach (var track in tracks)
        {
            writer.WriteText(track.Path);
            // A missing curve still takes up its two values, an empty text and a zero byte, so
            // ReadClip can read three curves for each track whatever is set.
            foreach (var curve in (Curve?[])[track.At, track.Turn, track.Size])
            {
                writer.WriteText(curve?.Text ?? "");
                writer.Write((byte)(curve?.Flow ?? 0));
            }
        }
    }

    static Clip ReadClip(AssetReader reader)
    {
        var (name, seconds, loops) = (reader.ReadText(), reader.ReadSingle(), reader.ReadBoolean());
        var (pace, rolls) = (reader.ReadSingle(), reader.ReadBoolean());
        if (reader.ReadBoolean())
        {
            var skeleton = Skeleton.Named(reader.ReadText());
            var frames = new BoneState[reader.Read7BitEncodedInt()][];
            for (var i = 0; i < frames.Length; i++) frames[i] = reader.ReadArray<BoneState>();
            return new PoseClip(name, seconds, loops, skeleton, frames) { Pace = pace, Rolls = rolls };
        }
        var tracks = new PartTrack[reader.Read7BitEncodedInt()];
        for (var i = 0; i < tracks.Length; i++) tracks[i] = new PartTrack(reader.ReadText(), Curve(), Curve(), Curve());
        return new PartClip(name, seconds, loops, tracks) { Pace = pace, Rolls = rolls };

        // Curves do not store whether they loop but take it from the clip, so loops must be read
        // before the tracks.
        Curve? Curve()
        {
            var (text, flow) = (reader.ReadText(), (Flow)reader.ReadByte());
            return text == "" ? null : new Curve(text, flow, loops);
        }
    }

    public static void Write(AssetWriter writer, Outfit outfit)
    {
        writer.WriteAsset(outfit.Mesh);
        writer.Write7BitEncodedInt(outfit.Colors.Length);
        foreach (var list in outfit.Colors) writer.WriteArray(list);
    }

    public static Outfit ReadOutfit(AssetReader reader, string name)
    {
        // The mesh gets the outfit's name, unless it was already read for another asset; then that
        // same object is returned.
        var mesh = (Mesh)reader.ReadAsset(name);
        var colors = new Color[reader.Read7BitEncodedInt()][];
        for (var i = 0; i < colors.Length; i++) colors[i] = reader.ReadArray<Color>();
        return new Outfit(name, mesh, colors);
    }

    public static void Write(AssetWriter writer, Cast cast)
    {
        writer.Write7BitEncodedInt(cast.Kinds.Count);
        foreach (var kind in cast.Kinds)
        {
            writer.WriteText(kind.Body);
            writer.Write7BitEncodedInt(kind.Share);
            // The lists are joined with spaces and split again in ReadCast, so a single entry must
            // not contain one: "a b" would come back as two.
            writer.Write(string.Join(' ', kind.Heads));
            writer.Write(string.Join(' ', kind.Clothes));
        }
    }

    public static Cast ReadCast(AssetReader reader, string name)
    {
        var kinds = new CastKind[reader.Read7BitEncodedInt()];
        for (var i = 0; i < kinds.Length; i++)
            kinds[i] = new(reader.ReadText(), reader.Read7BitEncodedInt(), reader.ReadString().Split(' '),
                reader.ReadString().Split(' '));
        return new Cast(name, kinds);
    }
}
