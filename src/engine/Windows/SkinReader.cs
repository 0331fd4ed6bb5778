using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Reads a file of skins. A skin holds its layers from the lowest up, and perhaps other layers for when it is
/// <c>&lt;pressed&gt;</c> or <c>&lt;disabled&gt;</c>. Parts at the top of the file spare writing the same layers twice.
/// </summary>
public static class SkinReader
{
    public static IReadOnlyList<Skin> Read(string text, string file)
    {
        var reader = new TemplateReader();
        var skins = new List<Skin>();
        foreach (var node in TemplateReader.Parse(text, file).Children)
            if (!reader.AddShared(node))
                skins.Add(Skin(reader.Finish(node)));
        return skins;
    }

    static Skin Skin(TemplateNode node)
    {
        if (node.Tag != "skin") throw node.Error($"<{node.Tag}> is neither a skin nor a part that holds one");
        var name = node["name"] ?? throw node.Error("a skin needs a name");
        var size = node.Read("size", Vector2.Zero);
        return new Skin(name, node, size)
        {
            Pressed = Face("pressed"),
            Disabled = Face("disabled"),
            Sink = node.Read("sink", 0f),
        };

        Skin? Face(string state)
        {
            if (node.Children.Find(child => child.Tag == state) is not { } layers) return null;
            node.Children.Remove(layers);
            return new Skin($"{name} ({state})", layers, size);
        }
    }
}
