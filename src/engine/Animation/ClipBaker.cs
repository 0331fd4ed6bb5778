namespace Quarnel.Engine;

/// <summary>
/// Reads the motions that a thing knows. Those of figures name their skeleton and are written as <see cref="Choreography"/> says;
/// those of ordinary objects move parts by path, on top of how they rest:
/// <code>
/// &lt;clips&gt;
///   &lt;clip name="open" seconds="2" loop="no"&gt;
///     &lt;move part="Arm" turn="0: 0 0 0; .3: 0 0 80; .7: 0 0 80; 1: 0 0 0" flow="eased"/&gt;
///   &lt;/clip&gt;
///   &lt;state name="dazhaohu" clips="wave greet"/&gt;
/// &lt;/clips&gt;
/// </code>
/// Each clip is a state under its own name; a <c>&lt;state&gt;</c> is another name, for one clip or for several to choose
/// from. The first is the one in which things begin. <c>move</c> knows <c>at</c> (a shift), <c>turn</c> and <c>size</c> (a
/// factor). A clip with a <c>pace</c> keeps step with the way that its thing makes, and one that <c>rolls</c> stops with it.
/// </summary>
public sealed class ClipBaker(string tag = "clips") : IBaker
{
    public string Tag => tag;

    public object Bake(TemplateNode node)
    {
        var skeleton = node["skeleton"] is { } kind ? Skeleton.Named(kind) : null;
        var clips = new Dictionary<string, Clip>();
        var states = new Dictionary<string, Clip[]>();
        var first = "";
        foreach (var child in node.Children)
        {
            var name = child["name"] ?? throw child.Error($"a {child.Tag} needs a name");
            if (first == "") first = name;
            if (child.Tag == "clip") states[name] = [clips[name] = Read(child, name, skeleton)];
        }
        foreach (var child in node.Children.Where(child => child.Tag == "state"))
            states[child["name"]!] = [.. (child["clips"] ?? "").Split(' ').Select(name =>
                clips.GetValueOrDefault(name) ?? throw child.Error($"there is no clip \"{name}\""))];
        node.Children.Clear();
        return new ClipSet(Path.GetFileNameWithoutExtension(node.Place.File), states, first);
    }

    static Clip Read(TemplateNode node, string name, Skeleton? skeleton)
    {
        var loops = node["loop"] is not ("no" or "false");
        var seconds = node.Number("seconds", 1);
        if (skeleton != null) return Choreography.Read(node, skeleton, name, seconds, loops);
        var tracks = node.Children.Select(part =>
            new PartTrack(part["part"] ?? "", part.Keys("at", loops), part.Keys("turn", loops), part.Keys("size", loops)));
        return new PartClip(name, seconds, loops, [.. tracks]) { Pace = node.Number("pace", 0), Rolls = node.Is("rolls") };
    }
}
