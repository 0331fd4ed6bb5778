namespace Quarnel.Engine;

/// <summary>
/// Reads a <see cref="ClipSet"/>. Clips for figures name their skeleton and use the format of <see cref="Choreography"/>;
/// clips for other objects move children by path, relative to their rest pose:
/// <code>
/// &lt;clips&gt;
///   &lt;clip name="open" seconds="2" loop="no"&gt;
///     &lt;move part="Arm" turn="0: 0 0 0; .3: 0 0 80; .7: 0 0 80; 1: 0 0 0" flow="eased"/&gt;
///   &lt;/clip&gt;
///   &lt;state name="dazhaohu" clips="wave greet"/&gt;
/// &lt;/clips&gt;
/// </code>
/// Each clip is a state under its own name; a <c>&lt;state&gt;</c> is an alias for one clip or for several
/// variants. The first state is the default. <c>move</c> accepts <c>at</c> (an offset), <c>turn</c> and <c>size</c> (a
/// factor). A clip with a <c>pace</c> follows the object's ground speed; with <c>rolls</c> it also stops with the object.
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
        return new ClipSet(Path.GetFileNameWithoutExtension(node.Location.File), states, first);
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
