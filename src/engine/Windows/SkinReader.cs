using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Reads an expanded skin element. A skin lists its layers bottom first, with optional <c>&lt;pressed&gt;</c> and
/// <c>&lt;disabled&gt;</c> variants.
/// </summary>
public static class SkinReader
{
    public static Skin Read(TemplateNode node)
    {
        if (node.Tag != "skin") throw node.Error($"<{node.Tag}> is neither a skin nor a part that holds one");
        var name = node["name"] ?? throw node.Error("a skin needs a name");
        var size = node.Read("size", Vector2.Zero);
        return new Skin(name, node, size)
        {
            Pressed = Variant("pressed"),
            Disabled = Variant("disabled"),
            Sink = node.Read("sink", 0f),
        };

        Skin? Variant(string state)
        {
            if (node.Children.Find(child => child.Tag == state) is not { } layers) return null;
            node.Children.Remove(layers);
            return new Skin($"{name} ({state})", layers, size);
        }
    }
}
